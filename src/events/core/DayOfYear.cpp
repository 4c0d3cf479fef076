#include "events/core/DayOfYear.h"

#include <stdexcept>

namespace game {

namespace {

std::optional<DateTime> Find(const DayOfYear& day, int year) {
    return DateTime::FromText((day.HasYear() ? "" : std::to_string(year) + "-") + day);
}

}  // namespace

DateTime DayOfYear::In(int year) const { return Find(*this, year).value_or(DateTime()); }

/// Never `FromDays(HasTime() ? 0 : 1)`: optimized by clang 16, that makes a day 71 seconds long.
DateTime DayOfYear::EndIn(int year) const {
    const DateTime moment = In(year);
    return HasTime() ? moment : moment + TimeSpan::FromDays(1);
}

DateTime DayOfYear::From(DateTime day) const {
    const DateTime thisYear = In(day.Year()).Date();
    return thisYear < day ? In(day.Year() + 1).Date() : thisYear;
}

void DayOfYear::CheckContent() const {
    const std::size_t length = 5 + (HasYear() ? 5 : 0) + (HasTime() ? 6 : 0);
    if (size() != length || !Find(*this, AnyYear))
        throw std::runtime_error("\"" + *this + "\" is no day such as \"12-24\" or \"2027-03-28 18:00\"");
}

}  // namespace game
