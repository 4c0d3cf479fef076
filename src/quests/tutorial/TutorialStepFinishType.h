#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// What the player does to end a step.
enum class TutorialStepFinishType : std::int32_t {
    Click = 0,  // on what the hand points at, which does its own work as well
    Merge = 1,
    DropSource = 2,
    QuestFinished = 3,
    PlaceGridObjectFromInventory = 4,  // also a reward that waited above the board
    SelectGridObject = 5,
    SellGridObject = 6,
    PlaceObjectInInventory = 7,
};
BOOST_DESCRIBE_ENUM(TutorialStepFinishType, Click, Merge, DropSource, QuestFinished,
                    PlaceGridObjectFromInventory, SelectGridObject, SellGridObject, PlaceObjectInInventory)

}  // namespace game
