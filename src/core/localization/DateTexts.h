#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

// Dates and times as the player's language writes them. Its forms are the texts "form_…" in
// content/texts/General.json. They show the numbers that they are given: a moment as the device's clock has
// it goes through `OnDeviceClock` first, one that is to be read as UTC does not.

/// The same moment on the device's clock, by which the player's days begin and end.
DateTime OnDeviceClock(DateTime utc);

/// "4:05 PM"
std::string TimeText(DateTime time);
/// "Thursday, December 24, 2026"
std::string DateText(DateTime time);
/// "12/24/2026 4:05 PM"
std::string DateAndTimeText(DateTime time);
/// What follows a number of days, hours, minutes or seconds, which are asked for by d, h, m or s.
std::string UnitOfTime(char letter);

}  // namespace game
