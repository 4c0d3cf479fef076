#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "core/statistics/StatisticCondition.h"

namespace game {

/// What a condition of the park asks for: that something has been counted so often, that an object anywhere
/// in the park's world has been built so far, or that the player owns one of its looks.
enum class BeautifyConditionType : std::int32_t { Statistic = 0, BeautifyObject = 1, BeautifyObjectSkin = 2 };
BOOST_DESCRIBE_ENUM(BeautifyConditionType, Statistic, BeautifyObject, BeautifyObjectSkin)

/// What must have happened before something in the park is open.
struct BeautifyCondition : StatisticCondition {
    game::BeautifyConditionType BeautifyConditionType = game::BeautifyConditionType::Statistic;
    std::string BeautifyObjectIdentifier;
    std::int32_t BeautifyObjectLevel = 1;
    std::int32_t BeautifyObjectSkin = 0;
    BOOST_DESCRIBE_CLASS(BeautifyCondition, (StatisticCondition),
                         (BeautifyConditionType, BeautifyObjectIdentifier, BeautifyObjectLevel,
                          BeautifyObjectSkin),
                         (), ())

    bool IsMet() const;
    void CheckContent() const;
};

}  // namespace game
