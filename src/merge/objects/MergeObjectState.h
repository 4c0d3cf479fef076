#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// What holds a board object back, if anything. Saves hold the numbers.
enum class MergeObjectState : std::int32_t {
    SpecialPayBlocked = -2,  // an offer: an advert frees it, or makes it better first
    PayBlocked = -1,         // freed with adverts or diamonds
    Free = 0,                // can be moved, merged, sold and handed in
    BubbleTrapped = 1,       // lost when the bubble bursts
    Static = 2,              // stuck in its cell until a free one of its kind is merged into it
};
BOOST_DESCRIBE_ENUM(MergeObjectState, SpecialPayBlocked, PayBlocked, Free, BubbleTrapped, Static)

/// Part of the closed board: it can't leave its cell, opens nothing beside it and does nothing by itself.
constexpr bool IsStuck(MergeObjectState state) {
    return state == MergeObjectState::Static || state == MergeObjectState::PayBlocked;
}

}  // namespace game
