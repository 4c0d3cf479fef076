#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// What a quest is for: the park, coins, or something special.
enum class QuestType : std::int32_t { Default = 0, Beautify = 1, Coin = 2, SpecialQuest = 3 };
BOOST_DESCRIBE_ENUM(QuestType, Default, Beautify, Coin, SpecialQuest)

}  // namespace game
