#include "events/core/DayOfYear.h"

#include <stdexcept>

namespace game {

namespace {

std::optional<DateTime> Find(const std::string& day, int year) {
    return DateTime::FromText(std::to_string(year) + "-" + day);
}

}  // namespace

DateTime DayOfYear::In(int year) const { return Find(*this, year).value_or(DateTime()); }

void DayOfYear::CheckContent() const {
    constexpr int UsualYear = 2001;
    if (size() != 5 || !Find(*this, UsualYear))
        throw std::runtime_error("\"" + *this + "\" is no day of each year, such as \"12-24\"");
}

}  // namespace game
