#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

enum class PlantType : std::int32_t { Flower = 1, FlowerPot = 2, Bush = 5, Tree = 7 };
BOOST_DESCRIBE_ENUM(PlantType, Flower, FlowerPot, Bush, Tree)

enum class WateringState : std::int32_t { Fresh = 0, Withered = 1 };
BOOST_DESCRIBE_ENUM(WateringState, Fresh, Withered)

/// How a plant is.
struct PlantSaveData {
    game::PlantType PlantType = game::PlantType::Flower;
    WateringState CurrentState = WateringState::Fresh;
    float RemainingWitheringCooldown = 0;  // seconds until it withers
    BOOST_DESCRIBE_CLASS(PlantSaveData, (), (PlantType, CurrentState, RemainingWitheringCooldown), (), ())
};

}  // namespace game
