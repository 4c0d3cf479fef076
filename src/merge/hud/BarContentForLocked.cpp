// What the info bar says of things that something holds back: bubbles, locks and offers.

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/BarContent.h"
#include "merge/locked/Bubbles.h"
#include "merge/locked/Locks.h"
#include "merge/popups/PopupPopBubbleConfirmation.h"
#include "merge/spawners/RandomMergeBubbleSpawnService.h"
#include "ui/popup/PopupService.h"

namespace game {
namespace {

void AskToPop(const Shared<BaseMergeObject>& thing) {
    auto& popup = GetService<PopupService>().OpenPopup<PopupPopBubbleConfirmation>(
        {.ObjectSprite = thing->Template->Sprite});
    // The player sees it burst.
    popup.OnConfirmation.Add(thing.Get(), [&popup, thing] {
        popup.OnClose.Add(thing.Get(), [thing] { GetService<Bubbles>().DisposeBubble(thing); });
    });
    // Its minute may be over before they answer.
    GetService<MergeGridService>().OnMergeGridUpdated.Add(&popup, [&popup, thing] {
        if (!thing->GridPosition() || thing->State != MergeObjectState::BubbleTrapped) popup.Close();
    });
}

/// Adverts free only the lower levels of a line from their bubbles.
bool MayBeWatchedFree(const MergeObjectTemplate& kind) {
    auto* line = GetService<MergeGridService>().Lines().Find(kind.Type);
    return line && kind.Level <= line->MaxBubbleLevel;
}

}  // namespace

BarContent BarContentForBubble(const Shared<BaseMergeObject>& thing) {
    const Shared<const MergeObjectTemplate> kind = thing->Template;
    const std::string keep = Loca::Get(LocaTable::MergeGrid, "btn_keep");
    const AdvertOffer watch{.Placement = AdPlacement("BurstBubble"),
                            .Label = keep,
                            .Reward = MakeShared<BurstBubbleObjectAdReward>(thing)};
    BarContent content{.Text = Loca::Get(LocaTable::MergeGrid, "bubbletrapped_info")};
    if (GetService<RandomMergeBubbleSpawnService>().IsRandomBubbleType(kind->Type)) {
        content.Video = watch;
        return content;
    }
    content.Pop = {.Label = Loca::Get(LocaTable::MergeGrid, "btn_pop"),
                   .Take = {thing.Get(), [thing] { AskToPop(thing); }}};
    if (!kind.As<const SourceMergeObjectTemplate>())
        content.Price = {
            .Label = keep,
            .Price = Bubbles::BurstBubblePrice(*kind),
            .Take = {thing.Get(), [thing] { GetService<Bubbles>().BurstBubbleObject(thing, true); }}};
    if (MayBeWatchedFree(*kind)) content.Video = watch;
    return content;
}

BarContent BarContentForLocked(const Shared<BaseMergeObject>& thing) {
    const MergeObjectTemplate& kind = *thing->Template;
    if (!GetService<MergeGridService>().MayWatchVideoForMergeObject(kind))
        return {.Text = Loca::Get(LocaTable::MergeGrid, "locked_payblocked_info")};
    const std::int32_t watched = Locks::WatchedAdverts(*thing);
    const bool isLast = thing->AddsToWatch - watched < 2;
    const std::string count = std::to_string(watched) + "/" + std::to_string(thing->AddsToWatch);
    BarContent content{
        .Text = Loca::Get(LocaTable::MergeGrid, isLast ? "payblocked_info" : "payblocked_info_multi"),
        .Video = AdvertOffer{.Placement = AdPlacement("MergeGridStaticVideo"),
                             .Label = Loca::Get(LocaTable::MergeGrid, "btn_keep"),
                             .Count = count,
                             .Reward = MakeShared<UnlockPayBlockedObjectAdReward>(thing)}};
    if (Bubbles::BurstBubblePrice(kind).ItemAmount > 0)
        content.Price = {
            .Price = Locks::UnlockPrice(kind),
            .Take = {thing.Get(), [thing] { GetService<Locks>().UnlockPayBlockedObjectDiamonds(thing); }}};
    return content;
}

BarContent BarContentForOffer(const Shared<BaseMergeObject>& thing) {
    const bool canBeBetter = GetService<StatisticService>().GetStatisticAmount(Locks::UpgradedStat) == 0 &&
                             !GetService<MergeGridService>().Lines().IsHighestLevel(*thing->Template);
    BarContent content{
        .Text = Loca::Get(LocaTable::MergeGrid,
                          canBeBetter ? "special_payblocked_info_upgradeable" : "special_payblocked_info"),
        .Video = AdvertOffer{.Placement = AdPlacement("GridOfferCollect"),
                             .Label = Loca::Get(LocaTable::MergeGrid, "btn_keep"),
                             .Reward = MakeShared<UnlockSpecialPayBlockedObjectAdReward>(thing)}};
    if (canBeBetter)
        content.SpecialVideo = {.Placement = AdPlacement("GridOfferCollect"),
                                .Label = Loca::Get(LocaTable::MergeGrid, "btn_level_up"),
                                .Reward = MakeShared<LevelUpSpecialPayBlockedObjectAdReward>(thing)};
    return content;
}

}  // namespace game
