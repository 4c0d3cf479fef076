#include "runner/event/BoosterItem.h"

#include "core/items/ItemCatalogue.h"

namespace game {

std::int32_t GetCost(BoosterItem booster) { return booster == BoosterItem::Tracker ? 92 : 9; }

ItemId GetItemId(BoosterItem booster) { return "AlpacaRun_" + NameOf(booster); }

Sprite GetIcon(BoosterItem booster) { return ItemCatalogue::Icon(GetItemId(booster)); }

}  // namespace game
