#include "core/util/TimeSpanFormatter.h"

namespace game {

std::string GetTimeString(TimeSpan time, int maximumParts) {
    if (time < TimeSpan::FromSeconds(1) || maximumParts <= 0) return "";
    const std::size_t first = time.Days() > 0 ? 0 : time.Hours() > 0 ? 1 : time.Minutes() > 0 ? 2 : 3;
    return ConvertTimeToStandardFormat(time, std::string_view("dhms").substr(first, maximumParts));
}

}  // namespace game
