#include "runner/event/ItemRarity.h"

#include <array>
#include <stdexcept>

#include "runner/event/EventAlpacaRun.h"

namespace game {

Sprite GetIcon(ItemRarity rarity) { return TheRace().RarityIcons.At(rarity); }

std::int32_t GetSpawnWeight(ItemRarity rarity) {
    constexpr std::array<std::int32_t, 5> Weights = {72, 17, 8, 2, 1};
    return Weights.at(static_cast<std::size_t>(rarity));
}

ItemRarity GetPreviousRarity(ItemRarity rarity) {
    if (rarity == ItemRarity::Star1) throw std::out_of_range("Nothing is less rare than one star");
    return static_cast<ItemRarity>(static_cast<std::int32_t>(rarity) - 1);
}

}  // namespace game
