#pragma once

#include <cstdint>
#include <vector>

#include "core/items/CountedItem.h"

namespace game {

class BeautifyService;

/// How the park's level rises: the player pays for the next one with what stages bring them. Made by
/// `BeautifyService`, which owns the level, for each thing that happens.
class ParkLevel {
 public:
    ParkLevel(BeautifyService& park, std::int32_t& level) : _park(park), _level(level) {}

    /// The player has been in the park before there were levels: all that they have built counts, and every
    /// level that this is enough for comes at once. For a new player it is the first one.
    void Begin();
    bool CanRise() const;
    /// False, and nothing happens, when the price isn't there.
    bool Rise();

 private:
    void CreditBuilt();
    std::vector<BeautifyItem> TakeStep();

    BeautifyService& _park;
    std::int32_t& _level;
};

}  // namespace game
