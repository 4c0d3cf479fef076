#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

/// A day that comes every year, as authors write it: "12-24". With a year it comes only once, and with a time
/// of day in UTC it is that moment: "2027-03-28 18:00".
struct DayOfYear : std::string {
    static constexpr int AnyYear = 2001;  // a usual one: the 29th of February doesn't come every year

    using std::string::string;
    DayOfYear() = default;
    explicit DayOfYear(std::string day) : std::string(std::move(day)) {}

    bool HasYear() const { return size() > 4 && (*this)[4] == '-'; }
    bool HasTime() const { return find(' ') != npos; }
    /// Its first moment, in UTC; one with a year of its own is always in that.
    DateTime In(int year) const;
    /// When something that ends with it is over: at its time of day, or after the whole day.
    DateTime EndIn(int year) const;
    /// The first such day from that day on, whatever time it has.
    DateTime From(DateTime day) const;
    void CheckContent() const;
};

}  // namespace game
