#pragma once

#include <cstdint>

#include "core/items/ItemType.h"
#include "core/items/Price.h"
#include "engine/content/Asset.h"

namespace game {

/// What authors say of one kind of board object: a line of things that merge, at one of its levels. Two of a
/// kind merge into the next level. Its key is its identifier everywhere: on the board, in saves, in quests.
/// Sources are a `SourceMergeObjectTemplate`.
///
/// Nobody writes these by hand: the build makes them of content/merge/lines.json, with sprites and names.
struct MergeObjectTemplate : Asset {
    using Asset::Asset;
    virtual ~MergeObjectTemplate() = default;

    std::int32_t Level = 1;
    ItemType Type = ItemType::None;  // the line
    engine::Sprite Sprite;
    bool Mergeable = true;
    bool HasInfiniteInventorySlot = false;  // there is always room for it in the storage
    std::int32_t CollectableAmount = 0;  // of the currency that it stands for; 0 when it can't be collected
    std::int32_t ShopPriceAmount = 0;    // what it is worth in diamonds, such as to free it from a bubble
    std::int32_t CoinQuestReward = 0;    // the coins that a quest pays for it
    Price SellPrice;
    BOOST_DESCRIBE_CLASS(MergeObjectTemplate, (Asset),
                         (Level, Type, Sprite, Mergeable, HasInfiniteInventorySlot, CollectableAmount,
                          ShopPriceAmount, CoinQuestReward, SellPrice),
                         (), ())

    /// It has a name, and so has what it is collected into.
    void CheckContent() const;
    /// For what asks for it: throws when no source that stays gives it, nor what it is merged of.
    void CheckCanBeMade() const;

    const std::string& Identifier() const { return Name(); }
    bool Collectable() const { return CollectableAmount > 0; }
    bool Sellable() const {
        return !SellPrice.ItemIdentifier.empty() && SellPrice.IsGain && SellPrice.ItemAmount >= 0;
    }
};

}  // namespace game
