#include "merge/rewards/WaitingRewards.h"

#include "core/analytics/TrackEvent.h"
#include "core/items/InventoryService.h"
#include "core/ITutorial.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Numbers.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/rewards/GridObjectReward.h"
#include "merge/rewards/GridObjectRewardViewModel.h"
#include "ui/UIService.h"

namespace game {

REGISTER(WaitingRewards);

namespace {

Shared<const MergeObjectTemplate> KindOf(const GridObjectReward& reward) {
    return GetService<MergeGridService>().Lines().GetMergeObjectTemplate(reward.MergeObjectTemplateId);
}

/// Tells authors how many new players can't do what they are being taught.
void ReportFullBoard() {
    constexpr const char* Name = "impossible_placing_1st_item";
    auto& statistics = GetService<StatisticService>();
    if (!GetService<ITutorial>().IsTutorialActive("tutorial_placegridobject") ||
        statistics.Statistics().Contains(Name))
        return;
    statistics.SetStatistic(Name, 1);
    TrackEvent(Name);
}

}  // namespace

void WaitingRewards::AllRegistered() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, [](const InventoryItem& item, int) {
        if (dynamic_cast<const GridObjectReward*>(&item))
            GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget().NewRefresh();
    });
}

std::vector<Shared<GridObjectReward>> WaitingRewards::Waiting() {
    auto waiting = GetService<InventoryService>().GetInventoryItems<GridObjectReward>();
    std::erase_if(waiting, [](auto& reward) { return reward->Amount <= 0 || !KindOf(*reward); });
    return waiting;
}

std::vector<HeaderEntry> WaitingRewards::HeaderEntries(SceneObject& row) {
    const auto waiting = Waiting();
    if (waiting.empty()) return {};
    if (!_entry) _entry = Instantiate(_entryTemplate, row);
    const std::int32_t count = ShowNext(waiting);

    SceneObject& entry = _entry->Object();
    const bool fits = !GetService<MergeGridService>().Grid().IsGridFull();
    return {{.Place = HeaderPlace::Reward,
             .Object = entry,
             .WantsAttention = count,
             .Hint = fits ? &entry : nullptr}};
}

std::int32_t WaitingRewards::ShowNext(const std::vector<Shared<GridObjectReward>>& waiting) {
    std::int32_t count = 0;
    for (auto& reward : waiting) count = AddSaturated(count, reward->Amount);
    _entry->Show(waiting[0], KindOf(*waiting[0])->Sprite, count);
    return count;
}

bool WaitingRewards::HoldsHeader() const { return _entry && _entry->IsHeld(); }

bool WaitingRewards::Place(const Shared<GridObjectReward>& reward, std::optional<Vector2Int> cell,
                           Vector3 from) {
    if (reward->Amount <= 0) return false;  // the row is held, and still shows it
    auto& board = GetService<MergeGridService>();
    if (board.Grid().IsGridFull()) ReportFullBoard();
    if (!board.PlaceObject(NewMergeObject(KindOf(*reward)), cell, from)) return false;
    GetService<InventoryService>().DecreaseInventoryItemStackable(reward->Identifier, 1);
    // The row may be held, and quick fingers want the next one.
    if (const auto waiting = Waiting(); _entry && !waiting.empty()) ShowNext(waiting);
    return true;
}

}  // namespace game
