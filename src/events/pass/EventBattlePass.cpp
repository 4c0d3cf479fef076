#include "events/pass/EventBattlePass.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "events/pass/PopupBattlePass.h"
#include "events/pass/PopupBattlePassEnd.h"
#include "events/pass/PopupBattlePassQuests.h"
#include "events/pass/PopupBattlePassStart.h"
#include "events/StartAfterScene.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(EventBattlePass);
REGISTER_SAVED(EventDataBattlePass, "Events.BattlePass, Game");

namespace {

constexpr const char* GoldenRow = "GoldenRow";  // one that is paid, and not open yet

void Add(std::vector<EventItem>& items, const BattlePassReward& reward) {
    for (auto& item : reward.Items()) items.push_back(item);
}

}  // namespace

// Which pass it is

Shared<const BattlePassTemplate> EventBattlePass::FindPass() const {
    for (auto& pass : BattlePassTemplates)
        if (pass->Name() == EventData().BattlePassIdentifier) return pass;
    return nullptr;
}

/// Of those that are open to the player, the one that has come least often.
Shared<const BattlePassTemplate> EventBattlePass::GetPossibleBattlePassTemplate() const {
    const auto starts = [](const BattlePassTemplate& pass) {
        return GetService<StatisticService>().GetStatisticAmount("Event_" + pass.Name() + "_Started");
    };
    Shared<const BattlePassTemplate> best;
    for (auto& pass : BattlePassTemplates) {
        if (!std::ranges::all_of(pass->UnlockConditions, &StatisticCondition::IsMet)) continue;
        if (!best || starts(*pass) < starts(*best)) best = pass;
    }
    return best;
}

const BattlePassTemplate& EventBattlePass::Pass() const { return *FindPass(); }

// Quests

std::int32_t EventBattlePass::FinishQuests() {
    std::int32_t paid = 0;
    for (auto& quest : Quests().CanFinish()) {
        Quests().Finish(*quest);
        paid += quest->QuestRewardAmount;
    }
    return paid;
}

void EventBattlePass::CheckForQuestGeneration() {
    if (!IsRunning() || !CurrentStep() || Pass().BattlePassQuests.empty()) return;
    // Who has put the clock back waits no longer than a period lasts.
    const DateTime now = App::Clock().UtcNow();
    DateTime& end = EventData().QuestEndTime;
    end = std::min(end, now + TimeSpan::FromDays(Pass().QuestDurationInDays));
    if (end > now) return;
    _paidQuests = Quests().Renew();
    OnNewQuestsGenerated.Raise();
    TellUpdated();
    if (std::exchange(_hasNewQuests, true)) return;  // the player will hear of them all at once
    GetService<PopupGate>().Open({this, [this] {
                                      if (_hasNewQuests && IsRunning()) OpenEventPopup();
                                  }});
}

// Steps

std::int32_t EventBattlePass::HeldAmount() const {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(Pass().NeededInventoryItemName);
}

bool EventBattlePass::CanFinishBattlePassStep() const {
    const BattlePassStep* step = CurrentStep();
    return step && HeldAmount() >= step->NeededInventoryItemAmount;
}

void EventBattlePass::FinishBattlePassStep() {
    if (!CanFinishBattlePassStep()) return;
    const std::int32_t cost = CurrentStep()->NeededInventoryItemAmount;
    const std::int32_t index = EventData().BattlePassStepIndex++;
    GetService<InventoryService>().DecreaseInventoryItemStackable(Pass().NeededInventoryItemName, cost);
    TrackEvent(Pass().Name() + "_Step_Finish_" + std::to_string(index));
    if (!AutoClaimRewards) return;
    for (std::int32_t reward : ClaimableRewards(index)) ClaimBattlePassStepReward(index, reward, true);
}

// Gifts

bool EventBattlePass::IsClaimed(std::int32_t stepIndex, std::int32_t rewardIndex) const {
    auto* claimed = EventData().ClaimedRewards.Find(stepIndex);
    return claimed && Contains(*claimed, rewardIndex);
}

std::vector<std::int32_t> EventBattlePass::ClaimableRewards(std::int32_t stepIndex) const {
    std::vector<std::int32_t> claimable;
    const BattlePassStep* step = StepAt(stepIndex);
    if (!step || stepIndex >= EventData().BattlePassStepIndex) return claimable;
    for (std::int32_t i = 0; auto& reward : step->BattlePassRewards) {
        const bool isOpen = reward.RewardType == BattlePassRewardType::Free || EventData().BattlePassPremium;
        if (isOpen && !IsClaimed(stepIndex, i)) claimable.push_back(i);
        ++i;
    }
    return claimable;
}

void EventBattlePass::ClaimBattlePassStepReward(std::int32_t stepIndex, std::int32_t rewardIndex,
                                                bool rewardInventoryItem) {
    if (!Contains(ClaimableRewards(stepIndex), rewardIndex)) return;
    EventData().ClaimedRewards[stepIndex].push_back(rewardIndex);
    if (rewardInventoryItem) {
        for (auto& [item, amount] : Steps()[stepIndex].BattlePassRewards[rewardIndex].RewardItems)
            CreditEventItem(item, amount);
    }
    TellUpdated();
}

std::vector<EventItem> EventBattlePass::GetAlreadyUnlockedRewards() const {
    std::vector<EventItem> rewards;
    for (std::int32_t step = 0; step < EventData().BattlePassStepIndex; ++step)
        for (std::int32_t reward : ClaimableRewards(step))
            Add(rewards, Steps()[step].BattlePassRewards[reward]);
    return rewards;
}

std::vector<EventItem> EventBattlePass::GetAlreadyUnlockedPremiumRewards() const {
    std::vector<EventItem> rewards;
    for (std::int32_t i = 0; i < EventData().BattlePassStepIndex; ++i) {
        const BattlePassStep* step = StepAt(i);
        if (!step) break;
        for (auto& reward : step->BattlePassRewards) {
            if (reward.RewardType != BattlePassRewardType::Premium) continue;
            if (reward.IsScene())
                rewards.push_back({.ItemAmount = 1, .ItemIcon = reward.CutsceneIcon});
            else
                Add(rewards, reward);
        }
    }
    return rewards;
}

std::int32_t EventBattlePass::CountWaiting() const {
    std::size_t waiting = Quests().CanFinish().size();
    for (std::int32_t step = 0; step < EventData().BattlePassStepIndex; ++step)
        waiting += ClaimableRewards(step).size();
    return static_cast<std::int32_t>(waiting);
}

// The golden row

void EventBattlePass::Created() {
    GetService<IAPService>().OnPurchasePendingPayout.Add(
        this, [this](const IAPService::Product& product, const StoreProduct&, const Callback<>& confirm) {
            PremiumPaid(product, confirm);
        });
}

void EventBattlePass::PremiumPaid(const IAPService::Product& product, const Callback<>& confirm) {
    // An update may have given every pass a product of its own since the player has paid.
    const auto sells = [&](auto& pass) { return ProductOf(*pass)->ProductId == product->ProductId; };
    if (product->ProductId != PremiumProduct->ProductId && std::ranges::none_of(BattlePassTemplates, sells))
        return;
    CreditItem(GoldenRow, 1);
    confirm();
    OpenPremium();
    if (IsRowKept()) StartRoutine(TellOfKeptRow(product->Icon));
}

bool EventBattlePass::IsRowKept() {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(GoldenRow) > 0;
}

/// In its turn: somebody may have allowed the payment while the player was away, or in the middle of a run.
Routine EventBattlePass::TellOfKeptRow(Sprite picture) {
    const Turn turn(ByItself::Notice);
    co_await turn.Come();
    if (!IsRowKept()) co_return;  // the next pass has begun meanwhile
    GetService<PopupService>().OpenPopup<PopupStandard>(
        OkMessage(Loca::Get(LocaTable::Events, "BattlePassBuy_Kept_Title"),
                  Loca::Get(LocaTable::Events, "BattlePassBuy_Kept"), picture),
        PopupLayer::Notice);
}

/// In the pass that runs, where it isn't open yet.
void EventBattlePass::OpenPremium() {
    if (!IsRunning() || EventData().BattlePassPremium || !IsRowKept()) return;
    GetService<InventoryService>().DecreaseInventoryItemStackable(GoldenRow, 1);
    EventData().BattlePassPremium = true;
    TellUpdated();
    OnPremiumBought.Raise();
}

// A run

void EventBattlePass::EventStarted() {
    const auto pass = _offered ? std::exchange(_offered, nullptr) : GetPossibleBattlePassTemplate();
    EventData().BattlePassIdentifier = pass->Name();
    TakeAll(pass->NeededInventoryItemName);
    Quests().Renew();
    _paidQuests.clear();
    _hasNewQuests = true;
    Report("Event_" + pass->Name() + "_Started");
}

void EventBattlePass::Listen() {
    if (!FindPass()) {
        EventData().EventEndDate = App::Clock().UtcNow();
        return;
    }
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &DuringEvent(), [this](const InventoryItem& item, std::int32_t) {
            if (item.Identifier == Pass().NeededInventoryItemName) TellUpdated();
        });
    GetService<StatisticService>().OnStatisticUpdated.Add(
        &DuringEvent(), [this](const std::string& name, std::int32_t) { Counted(name); });
    OpenPremium();  // it may have come too late for the last pass
}

void EventBattlePass::Counted(const std::string& name) {
    const auto isCounted = [&](auto& quest) { return quest->QuestStatisticName == name; };
    if (std::ranges::none_of(Pass().BattlePassQuests, isCounted)) return;
    CheckForQuestGeneration();
    TellUpdated();
}

/// Pays what the goodbye has listed.
void EventBattlePass::EventEnded() {
    auto pass = FindPass();
    // An update has taken it away. Who has paid for its golden row gets that of the next one.
    if (!pass && std::exchange(EventData().BattlePassPremium, false)) CreditItem(GoldenRow, 1);
    if (!pass) return;
    for (auto& reward : GetAlreadyUnlockedRewards())
        CreditEventItem(reward.ItemIdentifier, reward.ItemAmount);
    TakeAll(pass->NeededInventoryItemName);
    auto& run = EventData();
    run.ClaimedRewards.Clear();
    run.ActiveQuestIdentifiers.clear();
    run.FinishedQuestIdentifiers.clear();
    Report("Event_" + pass->Name() + "_Ended");
}

// Its popups

Ref<BasePopup> EventBattlePass::OpenStartPopup() {
    _offered = GetPossibleBattlePassTemplate();
    auto& popup = GetService<PopupService>().OpenPopup<PopupBattlePassStart>(
        {.Pass = _offered}, _offered->PopupBattlePassStartPrefab, PopupLayer::Event);
    popup.OnClose.Add(this, [this] { StartAfterScene(*this, _offered->Cutscene); });
    return popup;
}

void EventBattlePass::OpenEventPopup() {
    CheckForQuestGeneration();  // before there is a page: new quests open it by themselves
    if (!_page)
        _page = GetService<PopupService>().OpenPopup<PopupBattlePass>({.Event = *this},
                                                                      Pass().PopupBattlePassPrefab);
    StartRoutine(TellOfNewQuests());
}

/// Over the page, which may have to wait until other popups have closed, and then rises: what lies behind a
/// popup is blurred as it was when that came.
Routine EventBattlePass::TellOfNewQuests() {
    co_await Until{[this] { return !_page || _page->Object().Active(); }};
    co_await Seconds(0.45);
    if (!_page || _page->IsClosing() || !std::exchange(_hasNewQuests, false)) co_return;
    const auto paid = std::exchange(_paidQuests, {}), told = paid.empty() ? Quests().Active() : paid;
    if (told.empty()) co_return;
    GetService<PopupService>().OpenPopup<PopupBattlePassQuests>(
        {.Event = *this, .Quests = told, .AreNew = paid.empty()}, PopupLayer::Detail);
}

Ref<BasePopup> EventBattlePass::OpenEndPopup() {
    if (!FindPass() || _page) return nullptr;
    CollectRewardsAndQuests();
    auto& popup = GetService<PopupService>().OpenPopup<PopupBattlePassEnd>(
        {.Event = *this}, Pass().PopupBattlePassEndPrefab, PopupLayer::Event);
    popup.OnClose.Add(this, &EventBattlePass::EndEvent);
    return popup;
}

/// An endless quest is paid once more at most.
void EventBattlePass::CollectRewardsAndQuests() {
    for (auto& quest : Quests().Active())
        if (Quests().Amount(*quest) >= quest->QuestStatisticAmount) Quests().Finish(*quest);
    while (CanFinishBattlePassStep()) FinishBattlePassStep();
}

// Content

void EventBattlePass::CheckContent() const { PremiumProduct->CheckWaitsForSeller(); }

}  // namespace game
