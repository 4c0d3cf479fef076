#include "events/spin/EventBaseSpinEvent.h"

#include <algorithm>
#include <stdexcept>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "events/spin/PopupSpinEventEnd.h"
#include "events/spin/PopupSpinMachine.h"
#include "events/StartAfterScene.h"
#include "merge/board/MergeGridService.h"
#include "merge/inventory/MergeInventoryService.h"
#include "shop/store/IAPService.h"
#include "story/scenes/CutsceneData.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

namespace {

std::int32_t Held(const ItemId& item) {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
}

void TakeAway(const ItemId& item, std::int32_t amount) {
    if (amount > 0) GetService<InventoryService>().DecreaseInventoryItemStackable(item, amount);
}

}  // namespace

void EventBaseSpinEvent::Created() {
    ServiceCore::Instance->WhenStarted(
        this, [this] { GetService<SaveService>().OnBeforeSave.Add(this, &EventBaseSpinEvent::PayPrizes); });
}

const SpinEventTemplate& EventBaseSpinEvent::CurrentTemplate() {
    if (!_template) FindTemplate();
    return *_template;
}

/// An update may have removed that of a run, or steps of its bars: then the bars begin anew.
void EventBaseSpinEvent::FindTemplate() {
    SpinEventData* run = GetEventData() ? &Run() : nullptr;
    for (auto& each : EventTemplates) {
        if (run && each->Name() == run->Identifier) _template = each;
    }
    const bool isKnown = _template != nullptr;
    if (!isKnown) _template = EventTemplates[App::Random().Index(EventTemplates.size())];
    if (!run) return;
    run->Identifier = _template->Name();
    for (SpinKind kind : SpinKinds) {
        const std::size_t steps = _template->Side(kind).FillBarConfig.size();
        if (isKnown && static_cast<std::size_t>(run->StepIndex(kind)) < steps) continue;
        run->StepIndex(kind) = 0;
        run->Collected(kind).clear();
    }
}

// Spins

std::int32_t EventBaseSpinEvent::TurnsLeft(SpinKind kind) {
    return AddSaturated(Held(Side(kind).TurnItem), Held(Side(kind).ExtraTurnItem));
}

std::int32_t EventBaseSpinEvent::TurnsOfRun() { return Held(Side(SpinKind::Normal).TurnItem); }

void EventBaseSpinEvent::BuyExtraTurns() {
    GetService<IAPService>().PurchaseProduct(CurrentTemplate().ExtraTurnsProductTemplate);
}

SpinKind EventBaseSpinEvent::NextKind() {
    const bool isPlayedForTurns = TurnsLeft(SpinKind::Normal) > 0 || IsBarFull(SpinKind::Normal);
    return isPlayedForTurns ? SpinKind::Normal : SpinKind::Premium;
}

std::vector<std::int32_t> EventBaseSpinEvent::GetBetConfig(SpinKind kind) {
    const std::int32_t turns = TurnsLeft(kind);
    std::vector<std::int32_t> bets = BetAmountConfig;
    std::erase_if(bets, [&](std::int32_t bet) { return bet > turns; });
    return bets.empty() ? std::vector{BetAmountConfig.front()} : bets;
}

std::string EventBaseSpinEvent::SpinCount(SpinKind kind, std::int32_t bet) const {
    return ShortName() + (kind == SpinKind::Premium ? "_premium_spins_total_" : "_spins_total_") +
           std::to_string(bet);
}

bool EventBaseSpinEvent::Take(const Spin& spin) {
    if (spin.Bet > TurnsLeft(spin.Kind)) return false;
    // First, so that no save finds the turns gone and nobody who owes anything for them.
    _owed.insert(_owed.end(), spin.Prizes.begin(), spin.Prizes.end());
    auto& side = Side(spin.Kind);
    const std::int32_t own = std::min(spin.Bet, Held(side.TurnItem));
    TakeAway(side.TurnItem, own);
    TakeAway(side.ExtraTurnItem, spin.Bet - own);
    const std::string count = SpinCount(spin.Kind, spin.Bet);
    GetService<StatisticService>().IncreaseStatistic(count, spin.Bet);
    TrackEvent(count);
    return true;
}

void EventBaseSpinEvent::PayPrizes() {
    for (auto& prize : std::exchange(_owed, {}))
        Guarded(*this, [&] { CreditEventItem(prize.ItemIdentifier, prize.ItemAmount); });
}

// The bar

std::int32_t EventBaseSpinEvent::Parts(SpinKind kind) { return Held(Side(kind).PartItem); }

const SpinEventFillBarRewardTemplate& EventBaseSpinEvent::CurrentStep(SpinKind kind) {
    return Side(kind).FillBarConfig.at(Run().StepIndex(kind));
}

bool EventBaseSpinEvent::CollectStep(SpinKind kind) {
    if (!IsBarFull(kind)) return false;
    auto& step = CurrentStep(kind);
    const std::int32_t index = Run().StepIndex(kind);
    if (step.IsUniqueReward) Run().Collected(kind).push_back(index);
    Run().StepIndex(kind) = NextStep(kind);
    GetService<InventoryService>().DecreaseInventoryItemStackable(Side(kind).PartItem, step.TargetCount);
    CreditEventItem(step.RewardItem.ItemIdentifier, step.RewardItem.ItemAmount);
    Report(ShortName() + (kind == SpinKind::Premium ? "_step_premium_collect_" : "_step_collect_") +
           std::to_string(index));
    return true;
}

/// After the last one, and before one that the player has had already, it goes back to the first that can
/// come again.
std::int32_t EventBaseSpinEvent::NextStep(SpinKind kind) {
    auto& steps = Side(kind).FillBarConfig;
    const std::int32_t next = Run().StepIndex(kind) + 1;
    if (static_cast<std::size_t>(next) < steps.size() && !Contains(Run().Collected(kind), next)) return next;
    auto repeated = std::ranges::find(steps, false, &SpinEventFillBarRewardTemplate::IsUniqueReward);
    return static_cast<std::int32_t>(repeated - steps.begin());
}

// A run

void EventBaseSpinEvent::EventStarted() {
    PayPrizes();
    Run().Identifier = CurrentTemplate().Name();
    for (SpinKind kind : SpinKinds) TakeAll(Side(kind).PartItem);
    TakeAll(Side(SpinKind::Normal).TurnItem);
    CreditEventItem(Side(SpinKind::Normal).TurnItem, CurrentTemplate().FreeTurns);
    Report(ShortName() + "_event_started");
}

void EventBaseSpinEvent::Listen() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &DuringEvent(), [this](const InventoryItem& item, std::int32_t) {
            auto& side = Side(SpinKind::Normal);
            if (side.TurnItem == item.Identifier || side.ExtraTurnItem == item.Identifier) TellUpdated();
        });
    GetService<MergeGridService>().OnMergeObjectCollected.Add(
        &DuringEvent(), [this](ItemType type, std::int32_t amount) { MergeObjectCollected(type, amount); });
}

void EventBaseSpinEvent::MergeObjectCollected(ItemType type, std::int32_t amount) {
    if (IsRunning() && amount > 0 && Side(SpinKind::Normal).TurnItem == ItemId(type))
        Report(ShortName() + "_merge_collected_" + std::to_string(amount));
}

/// Tokens that still lie on the board or in the storage are turns from now on: there they would be of no use.
void EventBaseSpinEvent::EventEnded() {
    const ItemId& turns = Side(SpinKind::Normal).TurnItem;
    ItemType token{};
    if (!boost::describe::enum_from_string(turns.c_str(), token)) return;
    const auto onBoard = GetService<MergeGridService>().RemoveItemType(token);
    const auto inStorage = GetService<MergeInventoryService>().RemoveItemType(token);
    for (auto* tokens : {&onBoard, &inStorage})
        for (auto& kind : *tokens) CreditEventItem(turns, kind->CollectableAmount);
}

// Its popups

Ref<BasePopup> EventBaseSpinEvent::OpenStartPopup() {
    // Of several machines, the one that has been here least often.
    auto* rarest = GetService<EventService>().GetPossibleEventOfType<EventBaseSpinEvent>();
    EventBaseSpinEvent& offered = rarest ? *rarest : *this;
    auto& popup =
        GetService<PopupService>().OpenPopup<PopupSpinEventStart>({.SpinEvent = offered}, PopupLayer::Event);
    popup.OnClose.Add(&offered, [&offered] { StartAfterScene(offered, offered.CurrentTemplate().Cutscene); });
    return popup;
}

void EventBaseSpinEvent::OpenEventPopup() {
    if (IsMachineOpen()) return;
    _machine = OpenMachine();
    _machine->OnClose.Add(this, &EventBaseSpinEvent::MachineClosed);
}

/// After the run nobody comes back to a full bar, and the next one begins with empty ones.
void EventBaseSpinEvent::MachineClosed() {
    PayPrizes();
    if (IsRunning() || !TakesPart()) return;
    std::vector<EventItem> rewards;
    for (SpinKind kind : SpinKinds) {
        while (IsBarFull(kind)) {
            rewards.push_back(CurrentStep(kind).RewardItem);
            CollectStep(kind);
        }
    }
    if (!rewards.empty())
        GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = std::move(rewards)},
                                                               PopupLayer::Reward);
}

void EventBaseSpinEvent::CloseMachine() {
    if (!_machine || IsSpinSeen()) return;
    _machine = nullptr;
    GetService<PopupService>().CloseAllPopup();
}

Ref<BasePopup> EventBaseSpinEvent::OpenEndPopup() {
    if (IsMachineOpen()) {
        StartRoutine(TellPlayer());
        return _machine;
    }
    GetService<PopupService>().OpenPopup<PopupSpinEventEnd>({.SpinEvent = *this});
    OpenEventPopup();  // once the goodbye is closed: there may be turns left
    return _machine;
}

bool EventBaseSpinEvent::IsMachineOpen() const { return _machine && !_machine->IsClosing(); }

bool EventBaseSpinEvent::IsSpinSeen() const {
    return _machine->IsSpinning() || GetService<PopupService>().CheckPopupOpen<PopupEventReward>();
}

/// Over the machine, once it stands still and the player has seen what it has brought: they may play on.
Routine EventBaseSpinEvent::TellPlayer() {
    co_await Until{[this] { return !_machine || !IsSpinSeen(); }};
    if (IsMachineOpen())
        GetService<PopupService>().OpenPopup<PopupSpinEventEnd>(
            {.Type = PopupType::Default, .SpinEvent = *this});
}

void EventBaseSpinEvent::CheckContent() const {
    if (BetAmountConfig.empty() || !std::ranges::is_sorted(BetAmountConfig) || BetAmountConfig.front() != 1)
        throw std::runtime_error(
            "\"BetAmountConfig\" begins with 1, or the last turns could never be spent, and rises");
    // A new run takes the turns that are left of the last one, which the player shall have time to spend.
    if (Settings->EventCategory != "SpinEvent" || Settings->EventCooldownInDays < 1)
        throw std::runtime_error("machines are of the category \"SpinEvent\", and rest for a day at least");
}

}  // namespace game
