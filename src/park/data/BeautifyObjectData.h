#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/draw/Picture.h"

namespace game {

/// So many of an item, or of a thing of the board.
struct BeautifyCost {
    std::string ItemIdentifier;  // "Coin", or "plant_3"
    std::int32_t ItemAmount = 1;
    BOOST_DESCRIBE_CLASS(BeautifyCost, (), (ItemIdentifier, ItemAmount), (), ())

    void CheckContent() const;
};

/// A part of a stage's price. Where it is things of the board, somebody asks for them.
struct BeautifyCosts {
    std::string CharacterName;
    std::vector<BeautifyCost> BeautifySubCosts;
    BOOST_DESCRIBE_CLASS(BeautifyCosts, (), (CharacterName, BeautifySubCosts), (), ())
};

/// One stage of a park object.
struct BeautifyObjectVisualData {
    std::int32_t Level = 1;  // the first is how the object looks from the start
    Sprite HUDSprite;
    std::vector<game::BeautifyCosts> BeautifyCosts;      // all of them are due
    std::vector<StatisticCondition> BeautifyConditions;  // all of them are met before it can be paid for
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisualData, (), (Level, HUDSprite, BeautifyCosts, BeautifyConditions),
                         (), ())

    bool ConditionFulfilled() const;
};

/// What authors say of a park object. Its key is its identifier everywhere: in the scene, in saves, in
/// counts.
struct BeautifyObjectData : Asset {
    std::vector<Shared<game::BeautifyObjectVisualData>> BeautifyObjectVisualData;
    BOOST_DESCRIBE_CLASS(BeautifyObjectData, (Asset), (BeautifyObjectVisualData), (), ())

    void CheckContent() const;
};

}  // namespace game
