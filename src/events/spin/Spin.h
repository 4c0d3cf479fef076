#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "events/spin/SpinKind.h"

namespace game {

/// One spin of a machine. It is made when the spin begins, and nothing that happens later changes it: popups
/// only show it.
struct Spin {
    SpinKind Kind = SpinKind::Normal;
    std::int32_t Bet = 1;           // so many turns
    std::vector<EventItem> Prizes;  // for the whole bet
};

}  // namespace game
