#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Map.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Template.h"
#include "events/pass/BattlePassQuest.h"
#include "shop/store/ProductTemplate.h"
#include "story/scenes/CutsceneData.h"

namespace game {

class PopupBattlePass;
class PopupBattlePassBuy;
class PopupBattlePassEnd;
class PopupBattlePassStart;

/// Who gets a gift: everybody, or who has opened the golden row.
enum class BattlePassRewardType { Free, Premium };
BOOST_DESCRIBE_ENUM(BattlePassRewardType, Free, Premium)

struct BattlePassReward {
    BattlePassRewardType RewardType = BattlePassRewardType::Free;
    Map<ItemId, std::int32_t> RewardItems;
    Map<ItemId, Sprite> ItemIcons;            // of those that look different here
    OrNone<Sprite> RewardIcon;                // in place of that of its last item
    std::string RewardAdditionalInformation;  // a text of "Events", in place of how many there are of that
    /// Who has not seen this scene yet gets it in place of the items.
    OrNone<Shared<const CutsceneData>> Cutscene;
    OrNone<Shared<const CutsceneData>> NeededCutscene;  // it can't be taken before that one has been seen
    OrNone<Sprite> CutsceneIcon;
    BOOST_DESCRIBE_CLASS(BattlePassReward, (),
                         (RewardType, RewardItems, ItemIcons, RewardIcon, RewardAdditionalInformation,
                          Cutscene, NeededCutscene, CutsceneIcon),
                         (), ())
    static constexpr std::string_view Needed[] = {"RewardItems"};

    std::vector<EventItem> Items() const;
    /// It is a scene that the player hasn't seen yet.
    bool IsScene() const;
    /// How it looks where it lies.
    Sprite Icon() const;
    std::string Text() const;

    void CheckContent() const;
};

struct BattlePassStep {
    std::int32_t NeededInventoryItemAmount = 0;
    /// Saves know them by their places, so new ones go to the end.
    std::vector<BattlePassReward> BattlePassRewards;
    BOOST_DESCRIBE_CLASS(BattlePassStep, (), (NeededInventoryItemAmount, BattlePassRewards), (), ())
    static constexpr std::string_view Needed[] = {"NeededInventoryItemAmount"};
};

/// A pass as its authors write it; a run has one of those that the event names. Its key is its identifier in
/// saves, and part of the texts "BattlePassStart_Title_KEY", "BattlePassStart_Description_KEY",
/// "BattlePassBuy_Description_KEY" and "BattlePassEnd_Description_KEY".
struct BattlePassTemplate : Asset {
    std::vector<StatisticCondition> UnlockConditions;  // none: it may come from the first day on
    Template<Animator> StoryCharacter;                 // the figure of who hosts it
    Template<SceneObject> Landscape;                   // in which the host speaks
    Template<SceneObject> Scenery;                     // behind its steps
    ItemId NeededInventoryItemName;                    // what its quests pay and its steps cost
    OrNone<Shared<const CutsceneData>> Cutscene;       // before the player's first run, where there is one

    OrNone<Shared<const ProductTemplate>> PremiumProduct;  // its golden row, in place of the event's product
    // Its own pictures on what leads to it, in place of the usual ones
    OrNone<Sprite> BattlePassIcon;  // beside the park, where else its host is
    // Of the card above the board, and its bar.
    OrNone<Sprite> BattlePassBackground, BattlePassTray, BattlePassFill;
    // In place of those that passes share
    OrNone<Template<PopupBattlePassStart>> PopupBattlePassStartPrefab;
    OrNone<Template<PopupBattlePass>> PopupBattlePassPrefab;
    OrNone<Template<PopupBattlePassBuy>> PopupBattlePassBuyPrefab;
    OrNone<Template<PopupBattlePassEnd>> PopupBattlePassEndPrefab;

    std::int32_t QuestDurationInDays = 0;
    std::int32_t QuestNormalAmount = 0, QuestSpecialAmount = 0, QuestEndlessAmount = 0;  // at a time
    /// From which they are drawn. Without any, what the steps cost comes from elsewhere.
    std::vector<Shared<const BattlePassQuest>> BattlePassQuests;

    /// Saves know them by their places.
    std::vector<BattlePassStep> BattlePassSteps;
    BOOST_DESCRIBE_CLASS(BattlePassTemplate, (Asset),
                         (UnlockConditions, StoryCharacter, Landscape, Scenery, NeededInventoryItemName,
                          Cutscene, PremiumProduct, BattlePassIcon, BattlePassBackground, BattlePassTray,
                          BattlePassFill, PopupBattlePassStartPrefab, PopupBattlePassPrefab,
                          PopupBattlePassBuyPrefab, PopupBattlePassEndPrefab, QuestDurationInDays,
                          QuestNormalAmount, QuestSpecialAmount, QuestEndlessAmount, BattlePassQuests,
                          BattlePassSteps),
                         (), ())
    static constexpr std::string_view Needed[] = {"NeededInventoryItemName", "BattlePassSteps"};

    /// As players read it.
    std::string Title() const;

    void CheckContent() const;
};

}  // namespace game
