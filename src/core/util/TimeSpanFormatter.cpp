#include "core/util/TimeSpanFormatter.h"

namespace game {

std::string GetTimeString(TimeSpan time, int maximumParts) {
    std::string first = ConvertTimeToXHighestExisting(time, 1);
    if (first.empty() || maximumParts <= 0) return "";
    std::string_view letters = "dhms";
    letters.remove_prefix(letters.find(first.back()));
    return ConvertTimeToStandardFormat(time, letters.substr(0, maximumParts));
}

}  // namespace game
