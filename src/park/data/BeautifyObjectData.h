#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "core/items/Price.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "park/data/BeautifyCondition.h"
#include "park/premium/BeautifyObjectPreviewData.h"
#include "park/skins/BeautifyObjectSkinData.h"
#include "park/visitors/VisitorObjectData.h"

namespace game {

/// So many of an item, or of a thing of the board. Or what the player has done so often, which is not taken.
struct BeautifyCost {
    std::string ItemIdentifier;  // "Coin", or "plant_3"
    std::int32_t ItemAmount = 1;
    StatisticCondition Statistic;
    OrNone<Sprite> CostIcon;  // of what is counted; of an item where it differs from its own
    BOOST_DESCRIBE_CLASS(BeautifyCost, (), (ItemIdentifier, ItemAmount, Statistic, CostIcon), (), ())

    bool IsCounted() const { return !Statistic.StatisticName.empty(); }

    void CheckContent() const;
};

/// A part of a stage's price. Where it is things of the board, somebody asks for them.
struct BeautifyCosts {
    std::string CharacterName;
    std::vector<BeautifyCost> BeautifySubCosts;
    std::vector<BeautifyItem> QuestRewards;  // that somebody gives for them
    BOOST_DESCRIBE_CLASS(BeautifyCosts, (), (CharacterName, BeautifySubCosts, QuestRewards), (), ())
};

/// One stage of a park object. Its object's name is a text with its identifier in the table `Beautify`.
struct BeautifyObjectVisualData {
    std::int32_t Level = 1;  // the first is how the object looks from the start
    OrNone<Sprite> HUDSprite;
    bool ShowInHUD = true;     // while it waits for things of the board, a button beside the park leads there
    bool HideDisplay = false;  // no marker over it; building it is always shown
    bool AutoUpgrade = false;  // it pays for itself as soon as it is open and all of its price is there
    bool AutoFinish = false;   // it is built as soon as it is paid for, and the player may do something else
    /// Shows what it takes in place of `PopupUpgradeBeautifyObject`, and gets the same data.
    OrNone<Template<SceneObject>> CustomPopup;
    std::vector<game::BeautifyCosts> BeautifyCosts;     // all of them are due
    std::vector<BeautifyCondition> BeautifyConditions;  // all of them are met before it can be paid for
    std::vector<BeautifyItem> BeautifyUpgradeRewards;   // for building it
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisualData, (),
                         (Level, HUDSprite, ShowInHUD, HideDisplay, AutoUpgrade, AutoFinish, CustomPopup,
                          BeautifyCosts, BeautifyConditions, BeautifyUpgradeRewards),
                         (), ())

    bool ConditionFulfilled() const;
    /// The player has all that it takes, right now.
    bool UpgradeCostFulfilled() const;
    /// With "Coin" it tells what is bought from what quests pay for.
    bool BeautifySubCostsContainItem(const std::string& itemIdentifier) const;
    /// All that it takes from the player.
    std::vector<Price> Prices() const;
    /// What they must have done besides.
    std::vector<BeautifyCost> Counts() const;
    /// The player sees it being built, and can do nothing else.
    bool IsShownBeingBuilt() const { return !AutoFinish || HideDisplay; }
};

/// What authors say of a park object. Its key is its identifier everywhere: in the scene, in saves, in
/// counts.
struct BeautifyObjectData : Asset {
    std::vector<Shared<game::BeautifyObjectVisualData>> BeautifyObjectVisualData;
    std::vector<game::VisitorObjectData> VisitorObjectData;             // what visitors can get there
    std::vector<game::BeautifyObjectSkinData> BeautifyObjectSkinData;   // its looks, once it is finished
    Shared<game::BeautifyObjectPreviewData> BeautifyObjectPreviewData;  // where it sleeps until it is bought
    BOOST_DESCRIBE_CLASS(BeautifyObjectData, (Asset),
                         (BeautifyObjectVisualData, VisitorObjectData, BeautifyObjectSkinData,
                          BeautifyObjectPreviewData),
                         (), ())

    /// What follows when so many stages are built, or none.
    const game::BeautifyObjectVisualData* NextStage(std::int32_t visualLevel) const;
    /// An item of its package that becomes a part of it, and is of no use otherwise.
    bool IsPart(const ItemId& item) const {
        return BeautifyObjectVisualData.at(1)->BeautifySubCostsContainItem(item);
    }

    void CheckContent() const;
};

}  // namespace game
