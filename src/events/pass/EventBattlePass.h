#pragma once

#include <string>
#include <vector>

#include "events/core/Event.h"
#include "events/core/IEventPopups.h"
#include "events/pass/BattlePassQuests.h"
#include "events/pass/EventDataBattlePass.h"
#include "shop/store/IAPService.h"

namespace game {

/// The pass of the month. New quests come each week and pay something of its own; with that the player goes
/// step by step along a way of gifts, of which a second, golden row can be bought.
///
/// It is the event, not its popups, that opens the golden row: a payment may arrive long after they have
/// closed, and also when their pass is over. Then the player has it for the next one.
class EventBattlePass : public Event<EventDataBattlePass>, public virtual IEventPopups {
 public:
    std::vector<Shared<const BattlePassTemplate>> BattlePassTemplates;
    Shared<const ProductTemplate> PremiumProduct;  // the golden row of passes without a product of their own
    bool AutoClaimRewards = false;                 // with each step, without a tap

    /// Other quests are there.
    Signal<> OnNewQuestsGenerated;
    Signal<> OnPremiumBought;

    /// That of the run; throws when there is none.
    const BattlePassTemplate& Pass() const;
    /// What is bought to open its golden row.
    const Shared<const ProductTemplate>& Product() const { return ProductOf(Pass()); }
    BattlePassQuests Quests() const { return {EventData(), Pass()}; }
    /// Pays all that are done; returns how much that was.
    std::int32_t FinishQuests();
    /// Has new quests come, when it is time for them.
    void CheckForQuestGeneration();

    /// What the player has for the next step.
    std::int32_t HeldAmount() const;
    const std::vector<BattlePassStep>& Steps() const { return Pass().BattlePassSteps; }
    /// None when all are done.
    const BattlePassStep* CurrentStep() const { return StepAt(EventData().BattlePassStepIndex); }
    bool CanFinishBattlePassStep() const;
    /// Takes what it costs. Nothing when there is too little.
    void FinishBattlePassStep();

    bool IsClaimed(std::int32_t stepIndex, std::int32_t rewardIndex) const;
    /// The places of the gifts that the player may take from that step. None before it is done.
    std::vector<std::int32_t> ClaimableRewards(std::int32_t stepIndex) const;
    /// Nothing when it can't be claimed. Without `rewardInventoryItem` the player has something else for it.
    void ClaimBattlePassStepReward(std::int32_t stepIndex, std::int32_t rewardIndex,
                                   bool rewardInventoryItem);
    /// All that could be claimed now.
    std::vector<EventItem> GetAlreadyUnlockedRewards() const;
    /// What who opens the golden row now may claim at once. A scene has no identifier, but its icon.
    std::vector<EventItem> GetAlreadyUnlockedPremiumRewards() const;
    /// How much waits for the player: quests that are done, and gifts.
    std::int32_t CountWaiting() const;

    using Event::IsRunning;

    /// Authors may have locked all passes until the player has come further.
    bool CanBeOffered() const override { return GetPossibleBattlePassTemplate() != nullptr; }
    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override;
    /// An update may have removed the template of the run: then nothing is left to show.
    bool EndsWithPopup() const override { return FindPass() != nullptr; }
    Ref<BasePopup> OpenEndPopup() override;

    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"BattlePassTemplates"};

 private:
    void Created() override;
    void EventStarted() override;
    void Listen() override;
    void EventEnded() override;

    Shared<const BattlePassTemplate> FindPass() const;
    const Shared<const ProductTemplate>& ProductOf(const BattlePassTemplate& pass) const {
        return pass.PremiumProduct ? pass.PremiumProduct : PremiumProduct;
    }
    Shared<const BattlePassTemplate> GetPossibleBattlePassTemplate() const;
    const BattlePassStep* StepAt(std::int32_t index) const {
        return static_cast<std::size_t>(index) < Steps().size() ? &Steps()[index] : nullptr;
    }
    Routine TellOfNewQuests();
    void CollectRewardsAndQuests();
    void PremiumPaid(const IAPService::Product& product, const Callback<>& confirm);
    void OpenPremium();
    static bool IsRowKept();
    Routine TellOfKeptRow(Sprite picture);
    void Counted(const std::string& name);

    BOOST_DESCRIBE_CLASS(EventBattlePass, (BaseEvent),
                         (BattlePassTemplates, PremiumProduct, AutoClaimRewards), (), ())

    Shared<const BattlePassTemplate> _offered;
    Ref<BasePopup> _page;
    /// The player has not been told of the new quests yet, nor of those that were paid with them.
    bool _hasNewQuests = false;
    std::vector<BattlePassQuests::Quest> _paidQuests;
};

}  // namespace game
