#include "merge/hud/BarContent.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/NameOf.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/popups/PopupSelectableReward.h"

namespace game {
namespace {

BarContent ForGift(const Shared<SelectableRewardObject>& gift) {
    return {.Text = Loca::Get(LocaTable::MergeGrid, "selectableReward_info"),
            .Act = BarOffer{.Label = Loca::Get(LocaTable::MergeGrid, "btn_selectable"),
                            .Take = {gift.Get(), [gift] { PopupSelectableReward::OpenFor(gift); }}}};
}

BarContent ForCollectable(const Shared<BaseMergeObject>& thing) {
    const MergeObjectTemplate& kind = *thing->Template;
    const std::string currency = NameOf(kind.Type);
    const bool isHighest = GetService<MergeGridService>().Lines().IsHighestLevel(kind);
    std::string text =
        Loca::Get(LocaTable::MergeGrid, isHighest ? "highestcollectable_info" : "collectable_info");
    text = Loca::Filled(text, "%amount%", Loca::Number(kind.CollectableAmount));
    text = Loca::Filled(text, "%currency%", Loca::Get(LocaTable::Shop, currency));
    const Price gain{.ItemIdentifier = currency, .ItemAmount = kind.CollectableAmount, .IsGain = true};
    auto collect = [thing] { GetService<MergeGridService>().Collect(thing); };
    return {.Text = text,
            .Act = BarOffer{.Label = Loca::Get(LocaTable::MergeGrid, "btn_collect"),
                            .Price = gain,
                            .Take = {thing.Get(), collect}}};
}

BarContent ForMergeable(const Shared<BaseMergeObject>& thing) {
    const MergeObjectTemplate& kind = *thing->Template;
    const bool isHighest = GetService<MergeGridService>().Lines().IsHighestLevel(kind);
    BarContent content{
        .Text = Loca::Get(LocaTable::MergeGrid, isHighest ? "highestmergeobject_info" : "mergeable_info")};
    if (!kind.Sellable()) return content;
    const Callback<> sell{thing.Get(), [thing] { GetService<MergeGridService>().SellObject(thing); }};
    if (kind.SellPrice.ItemAmount > 0) {
        content.Sell = {
            .Label = Loca::Get(LocaTable::MergeGrid, "btn_sell"), .Price = kind.SellPrice, .Take = sell};
    } else {
        content.Delete = {.Label = Loca::Get(LocaTable::MergeGrid, "btn_delete"), .Take = sell};
    }
    return content;
}

BarContent ForFree(const Shared<BaseMergeObject>& thing) {
    if (auto gift = thing.As<SelectableRewardObject>()) return ForGift(gift);
    if (auto source = thing.As<SourceMergeObject>()) return BarContentForSource(source);
    return thing->Template->Collectable() ? ForCollectable(thing) : ForMergeable(thing);
}

}  // namespace

BarContent BarContentFor(const Shared<BaseMergeObject>& thing) {
    switch (thing->State) {
        case MergeObjectState::Free:
            return ForFree(thing);
        case MergeObjectState::BubbleTrapped:
            return BarContentForBubble(thing);
        case MergeObjectState::PayBlocked:
            return BarContentForLocked(thing);
        case MergeObjectState::SpecialPayBlocked:
            return BarContentForOffer(thing);
        case MergeObjectState::Static:
            break;
    }
    return {.Text = Loca::Get(LocaTable::MergeGrid, "static_info")};
}

}  // namespace game
