#include "core/localization/Loca.h"

#include <boost/describe.hpp>

#include "core/localization/LocalizationService.h"
#include "core/services/GetService.h"
#include "engine/describe/NameOf.h"

namespace game {

BOOST_DESCRIBE_ENUM(LocaTable, General, MergeGrid, Popup, Beautify, MergeObjectNames, Tutorial, Shop,
                    Notifications, Events, Guild, AlpacaRun)

std::string Loca::Get(LocaTable table, const std::string& key) { return Get(NameOf(table), key); }

std::string Loca::Get(const std::string& table, const std::string& key) {
    return GetService<LocalizationService>().GetLocalizedString(table, key);
}

std::string Loca::Filled(std::string text, std::string_view place, std::string_view with) {
    const auto at = text.find(place);
    return at == std::string::npos ? text : text.replace(at, place.size(), with);
}

std::string Loca::Number(std::int64_t number) {
    std::string digits = std::to_string(number);
    std::size_t first = number < 0 ? 1 : 0;
    for (std::size_t at = digits.size(); at > first + 3;) {
        at -= 3;
        digits.insert(at, Get(LocaTable::General, "thousands_separator"));
    }
    return digits;
}

}  // namespace game
