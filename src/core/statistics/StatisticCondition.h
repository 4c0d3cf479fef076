#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

namespace game {

/// That something has been counted so often, in content. Code asks `StatisticService::HasReached`.
struct StatisticCondition {
    std::string StatisticName;
    std::int32_t StatisticAmount = 0;

    /// Never while the statistic is absent, whatever the amount.
    bool IsMet() const;
    /// An absent one counts as 0 here, so a condition that was left out is met from the start.
    bool IsReached() const;
    BOOST_DESCRIBE_CLASS(StatisticCondition, (), (StatisticName, StatisticAmount), (), ())
};

}  // namespace game
