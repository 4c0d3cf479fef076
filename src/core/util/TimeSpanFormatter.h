#pragma once

#include "core/util/TarrowinTimerFormatHelper.h"

namespace game {

// Countdowns of at most so many parts. A time that has run out, or no parts, give an empty text.

/// From the first part that counts on, also zeros: "1d0h5m".
std::string GetTimeString(TimeSpan time, int maximumParts);
/// Zeros are left out: "1d5m3s".
inline std::string GetTimeStringWithoutZero(TimeSpan time, int maximumParts) {
    return ConvertTimeToXHighestExisting(time, maximumParts);
}

}  // namespace game
