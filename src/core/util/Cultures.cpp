#include "core/util/Cultures.h"

namespace game {

const Map<std::string, std::string>& CommonCultureLanguageIsoCodes() {
    // Our fonts lack the letters of Arabic, Hindi and Korean.
    static const Map<std::string, std::string> languages{
        {"en", "English"},   {"es", "Español"}, {"fr", "Français"}, {"de", "Deutsch"},
        {"zh", "中文"},      {"ja", "日本語"},  {"ru", "Русский"},  {"ar", "Arabic"},
        {"pt", "Português"}, {"hi", "Hindi"},   {"it", "Italiano"}, {"nl", "Nederlands"},
        {"tr", "Türkçe"},    {"ko", "Korean"},  {"pl", "Polski"},   {"sv", "Svenska"}};
    return languages;
}

}  // namespace game
