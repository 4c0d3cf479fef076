#include "events/pass/BattlePassTemplate.h"

#include <algorithm>
#include <stdexcept>

#include "core/items/AmountText.h"
#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "events/pass/PopupBattlePassBuy.h"
#include "events/pass/PopupBattlePassEnd.h"
#include "events/pass/PopupBattlePassStart.h"
#include "story/scenes/CutsceneService.h"

namespace game {

REGISTER(BattlePassQuest);
REGISTER(BattlePassTemplate);

std::string BattlePassQuest::Description() const {
    return Loca::Filled(Loca::Get(LocaTable::Events, Name() + "_Description"), "$amount$",
                        Loca::Number(QuestStatisticAmount));
}

void BattlePassQuest::CheckContent() const { CheckText("Events", Name() + "_Description"); }

std::vector<EventItem> BattlePassReward::Items() const {
    std::vector<EventItem> items;
    for (auto& [item, amount] : RewardItems) {
        const Sprite* icon = ItemIcons.Find(item);
        items.push_back({item, amount, icon ? *icon : Sprite()});
    }
    return items;
}

bool BattlePassReward::IsScene() const {
    return Cutscene && !GetService<CutsceneService>().IsPlayedAlready(Cutscene->Name());
}

Sprite BattlePassReward::Icon() const {
    if (IsScene()) return CutsceneIcon;
    return RewardIcon ? Sprite(RewardIcon) : Icons::GetSpriteForItem(Items().back());
}

std::string BattlePassReward::Text() const {
    if (IsScene()) return Loca::Get(LocaTable::Events, "bp_cutscene");
    if (!RewardAdditionalInformation.empty())
        return Loca::Get(LocaTable::Events, RewardAdditionalInformation);
    const EventItem best = Items().back();
    return AmountText(best.ItemIdentifier, best.ItemAmount);
}

/// A scene is seen once, and the pass may come again.
void BattlePassReward::CheckContent() const {
    for (auto& [item, amount] : RewardItems)
        if (amount <= 0)
            throw std::runtime_error("it gives " + std::to_string(amount) + " of \"" + item + "\"");
    if (Cutscene && !CutsceneIcon) throw std::runtime_error("a scene needs a \"CutsceneIcon\"");
    if (!RewardAdditionalInformation.empty()) CheckText("Events", RewardAdditionalInformation);
}

std::string BattlePassTemplate::Title() const {
    return Loca::Get(LocaTable::Events, "BattlePassStart_Title_" + Name());
}

void BattlePassTemplate::CheckContent() const {
    CheckMayTakeAll(NeededInventoryItemName);
    if (PremiumProduct) PremiumProduct->CheckWaitsForSeller();
    const std::int32_t quests = QuestNormalAmount + QuestSpecialAmount + QuestEndlessAmount;
    if (!BattlePassQuests.empty() && (QuestDurationInDays <= 0 || quests <= 0))
        throw std::runtime_error(
            "quests need a \"QuestDurationInDays\", and a number of them at a time, such as "
            "\"QuestNormalAmount\"");
    for (auto [type, amount] : {std::pair{BattlePassQuestType::Normal, QuestNormalAmount},
                                {BattlePassQuestType::Special, QuestSpecialAmount},
                                {BattlePassQuestType::Endless, QuestEndlessAmount}})
        if (std::ranges::count(BattlePassQuests, type, [](auto& quest) { return quest->QuestType; }) < amount)
            throw std::runtime_error("it lacks quests of the \"QuestType\" \"" + NameOf(type) +
                                     "\", of which " + std::to_string(amount) + " come at a time");
    for (auto& quest : BattlePassQuests)
        if (std::ranges::count(BattlePassQuests, quest) > 1)
            throw std::runtime_error("the quest \"" + quest->Name() + "\" is there twice");
    std::vector<Shared<const CutsceneData>> scenes;
    for (auto& step : BattlePassSteps) {
        for (auto& reward : step.BattlePassRewards) {
            if (!reward.Cutscene) continue;
            if (!scenes.empty() && !Contains(scenes, reward.NeededCutscene))
                throw std::runtime_error(
                    "of several scenes each needs one before it as its \"NeededCutscene\", or players may "
                    "see the end first");
            scenes.push_back(reward.Cutscene);
        }
    }
    for (auto* text : {"BattlePassStart_Title_", "BattlePassStart_Description_", "BattlePassBuy_Description_",
                       "BattlePassEnd_Description_"})
        CheckText("Events", text + Name());
}

}  // namespace game
