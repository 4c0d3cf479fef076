#include "park/objects/BeautifyObject.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "park/camera/BeautifyCamera.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "ui/effects/EffectService.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(BeautifyObject);

namespace {

void Tell(BeautifyObjectVisual& stage) {
    GetService<BeautifyService>().OnBeautifyObjectVisualChanged.Raise(stage, stage.BeautifyState());
}

}  // namespace

void BeautifyObject::Setup(Shared<BeautifyObjectSaveData> record) {
    _record = record;
    _stages.clear();
    auto& data = _beautifyObjectData->BeautifyObjectVisualData;
    for (auto* stage : Object().AllInChildren<BeautifyObjectVisual>(true)) {
        if (_stages.size() == data.size()) break;
        auto& own = data[_stages.size()];
        stage->Setup(*this, own, record->StateOf(*own));
        _stages.emplace_back(stage);
        stage->MakeChanges();
        if (stage->BeautifyState() == BeautifyState::Finished) stage->PoseArrived();
    }
    ShowLooks(VisualLevel(), false);
    if (auto* skins = Get<BeautifyObjectSkin>()) skins->Setup(record);
}

BeautifyObjectVisual* BeautifyObject::GetNextBeautifyObjectVisual() const {
    const auto next = static_cast<std::size_t>(Level());
    return next < _stages.size() ? _stages[next].Get() : nullptr;
}

BeautifyObjectVisual* BeautifyObject::GetNextVisualBeautifyObjectVisual() const {
    const auto next = static_cast<std::size_t>(_record ? VisualLevel() : 0);
    return _stages.empty() ? nullptr : _stages[std::min(next, _stages.size() - 1)].Get();
}

bool BeautifyObject::HasCosts() const {
    auto* stage = GetNextVisualBeautifyObjectVisual();
    return stage && !stage->BeautifyObjectVisualData()->BeautifyCosts.empty();
}

/// Every count that rises calls it, so it must stay cheap.
void BeautifyObject::CheckVisualStates() {
    for (auto& stage : _stages) {
        const auto& data = stage->BeautifyObjectVisualData();
        const bool opens = stage->BeautifyState() == BeautifyState::Locked && data->ConditionFulfilled();
        if (opens) stage->SetBeautifyState(BeautifyState::Unlocked);
        const bool isNext =
            stage->BeautifyState() == BeautifyState::Unlocked && stage == GetNextBeautifyObjectVisual();
        const bool isPaid = isNext && data->AutoUpgrade && Upgrade(data->AutoFinish);
        if (opens && !isPaid) Tell(*stage);
        if (stage->BeautifyState() == BeautifyState::Upgraded && data->AutoFinish) Finish();
    }
}

// Paying. The stage counts as paid for before anything is taken: whoever hears of that may look for stages to
// be paid for.

bool BeautifyObject::Upgrade(bool finish) {
    auto* stage = GetNextBeautifyObjectVisual();
    if (!stage || stage->BeautifyState() != BeautifyState::Unlocked) return false;
    const auto& data = stage->BeautifyObjectVisualData();
    if (!data->UpgradeCostFulfilled()) return false;
    SetPaid(*stage);
    GetService<TarrowinMergeShopService>().Pay(data->Prices());
    // As when quests have paid for it: authors look where players stop, whatever a stage costs.
    TrackEvent("f_qs_" + _beautifyObjectData->Name() + "_" + std::to_string(data->Level));
    if (!finish) Tell(*stage);
    return true;
}

void BeautifyObject::UpgradeByQuests(bool finish) {
    auto* stage = GetNextBeautifyObjectVisual();
    if (!stage) return;
    SetPaid(*stage);
    auto& inventory = GetService<InventoryService>();
    for (auto& price : stage->BeautifyObjectVisualData()->Prices()) {
        const std::int32_t there = inventory.GetInventoryItemStackableAmount(price.ItemIdentifier);
        if (there > 0)
            inventory.DecreaseInventoryItemStackable(price.ItemIdentifier, std::min(there, price.ItemAmount));
    }
    if (!finish) Tell(*stage);
}

void BeautifyObject::SetPaid(BeautifyObjectVisual& stage) {
    stage.SetBeautifyState(BeautifyState::Upgraded);
    ++_record->Level;
}

// Building

BeautifyObjectVisual* BeautifyObject::PaidStage() const {
    auto* stage = GetNextVisualBeautifyObjectVisual();
    return stage && stage->BeautifyState() == BeautifyState::Upgraded ? stage : nullptr;
}

bool BeautifyObject::Finish() {
    if (!PaidStage()) return false;
    // The service runs it, so that it goes on wherever the player goes.
    if (!_build.Running()) _build = GetService<BeautifyService>().StartRoutine(Build());
    return true;
}

/// What builds itself does so before the player's eyes, and not behind a popup, such as the notices of its
/// payment.
Routine BeautifyObject::Build() {
    while (auto* stage = PaidStage()) {
        if (stage->BeautifyObjectVisualData()->AutoFinish)
            co_await Until{[] { return !GetService<PopupService>().IsAnyPopupOpen(); }};
        co_await BuildNext();
    }
}

Routine BeautifyObject::BuildNext() {
    Ref stage = PaidStage();
    const auto data = stage->BeautifyObjectVisualData();
    // From here on nobody else builds it. Cut short, it is still to be built.
    stage->SetBeautifyState(BeautifyState::Finished);
    if (data->IsShownBeingBuilt()) GetService<BeautifyService>().StartBuild(*this);
    Finally end = [&] {
        if (VisualLevel() < data->Level) stage->SetBeautifyState(BeautifyState::Upgraded);
        ShowLooks(VisualLevel(), false);
        if (data->IsShownBeingBuilt()) GetService<BeautifyService>().EndBuild(*this);
    };

    auto& camera = BeautifyCamera::Instance;
    if (!data->AutoFinish && camera) {
        co_await camera->Flight();
        camera->MoveTo(Position(), false, 0.5, 2, true);
    }
    co_await Seconds(0.5);

    constexpr double Work = 1.5;
    ShowLooks(VisualLevel(), true);
    Celebrate("Build_Work", Work + 1);
    co_await Seconds(Work);

    ShowLooks(data->Level, false);
    stage->GrowChanges();
    Celebrate("Build_Done", 2);
    co_await Seconds(stage->Arrive() + 0.5);
    if (data->HideDisplay) co_await Seconds(1);
    SetBuilt(*stage);
}

/// With an effect, and a sound of its name. Only those who see the park hear it: what builds itself may do so
/// while they are on the board.
void BeautifyObject::Celebrate(const std::string& what, double seconds) const {
    GetService<EffectService>().StartWorldEffect(what, {.StartPosition = Position(), .Duration = seconds});
    if (GameManager::Instance->GameState() == GameState::Beautify)
        GetService<SoundService>().PlaySound("Effects", what);
}

void BeautifyObject::SetBuilt(BeautifyObjectVisual& stage) {
    ++_record->VisualLevel;
    GetService<StatisticService>().IncreaseStatistic(_record->BeautifyObjectIdentifier, 1);
    for (auto& reward : stage.UpgradeRewards()) CreditItem(reward.ItemIdentifier, reward.ItemAmount);
    Tell(stage);
}

/// An update may have taken away the last ones that were built; then what is left of them stands there.
void BeautifyObject::ShowLooks(std::int32_t built, bool isAtWork) {
    built = std::min(built, static_cast<std::int32_t>(_stages.size()));
    isAtWork = isAtWork && _site;
    if (_site) _site->SetActive(isAtWork);
    for (std::int32_t level = 1; auto& stage : _stages) {
        stage->ShowLook(stage->Stays() ? level <= built : level == built && !isAtWork);
        ++level;
    }
}

}  // namespace game
