#include "core/util/Cultures.h"

namespace game {

const Map<std::string, std::string>& CommonCultureLanguageIsoCodes() {
    static const Map<std::string, std::string> languages{
        {"en", "English"},   {"es", "Español"}, {"fr", "Français"}, {"de", "Deutsch"},
        {"zh", "中文"},      {"ja", "日本語"},  {"ru", "Русский"},  {"ar", "العربية"},
        {"pt", "Português"}, {"hi", "हिन्दी"},   {"it", "Italiano"}, {"nl", "Nederlands"},
        {"tr", "Türkçe"},    {"ko", "한국어"},  {"pl", "Polski"},   {"sv", "Svenska"}};
    return languages;
}

}  // namespace game
