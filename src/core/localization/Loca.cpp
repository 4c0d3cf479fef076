#include "core/localization/Loca.h"

#include <boost/algorithm/string/replace.hpp>
#include <boost/describe.hpp>

#include "core/localization/LocalizationService.h"
#include "core/services/GetService.h"
#include "engine/describe/NameOf.h"

namespace game {
namespace {

/// "{$amount$|turn|turns}" becomes one of the two, by the amount that the place is filled with.
void ChooseForms(std::string& text, std::string_view place, std::string_view amount) {
    if (text.find('{') == text.npos) return;  // as in most texts
    const std::string beginning = "{" + std::string(place) + "|";
    for (std::size_t at = text.find(beginning); at != text.npos; at = text.find(beginning, at)) {
        const std::size_t one = at + beginning.size(), more = text.find('|', one), end = text.find('}', one);
        if (end == text.npos || more > end) return;
        const std::string likeOne = ", " + Loca::Get(LocaTable::General, "amounts_like_one") + ", ";
        const bool isLikeOne = likeOne.find(", " + std::string(amount) + ", ") != likeOne.npos;
        text.replace(at, end + 1 - at,
                     isLikeOne ? text.substr(one, more - one) : text.substr(more + 1, end - more - 1));
    }
}

}  // namespace

BOOST_DESCRIBE_ENUM(LocaTable, General, MergeGrid, Popup, Beautify, MergeObjectNames, Tutorial, Shop,
                    Notifications, Events, Guild, AlpacaRun)

std::string Loca::Get(LocaTable table, const std::string& key) { return Get(NameOf(table), key); }

std::string Loca::Get(const std::string& table, const std::string& key) {
    return GetService<LocalizationService>().GetLocalizedString(table, key);
}

std::string Loca::Filled(std::string text, std::string_view place, std::string_view with) {
    ChooseForms(text, place, with);
    boost::replace_all(text, place, with);
    return text;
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
