#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

/// A day that comes every year, as authors write it: "12-24".
struct DayOfYear : std::string {
    using std::string::string;
    DayOfYear() = default;
    explicit DayOfYear(std::string day) : std::string(std::move(day)) {}

    /// Its first moment, in UTC.
    DateTime In(int year) const;
    void CheckContent() const;
};

}  // namespace game
