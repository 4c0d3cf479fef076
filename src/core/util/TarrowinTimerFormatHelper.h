#pragma once

#include <string>
#include <string_view>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

// Short texts of a time that is left or has passed, such as "1d2h" and "5m30s", with the letters of the
// player's language.

/// The first x parts above zero, from days to seconds; parts that are zero do not count. A time that has run
/// out gives an empty text.
std::string ConvertTimeToXHighestExisting(TimeSpan time, int x);
/// How long it is until something goes, or others come in its place. A second that has begun counts, and the
/// last one until that has happened, or the countdown would end without a number.
std::string CountdownTo(DateTime end, int maximumParts = 2);

/// The parts whose letters (d, h, m, s) occur in the format, always in this order.
std::string ConvertTimeToStandardFormat(TimeSpan time, std::string_view format);
/// The same without the parts that are zero.
std::string ConvertTimeToZerolessFormat(TimeSpan time, std::string_view format);

/// "01:42", and "90:00" for more than an hour: a countdown whose seconds are watched. Those that have begun
/// count.
std::string ConvertTimeToMinutesAndSeconds(TimeSpan time);

}  // namespace game
