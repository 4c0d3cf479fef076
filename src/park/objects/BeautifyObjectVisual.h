#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"
#include "park/data/BeautifyObjectData.h"
#include "park/data/BeautifyState.h"

namespace game {

class BeautifyObject;

/// One stage of a park object. It sits below the object, which leads it from state to state.
class BeautifyObjectVisual : public Component {
 public:
    void Setup(game::BeautifyObject& owner, Shared<const game::BeautifyObjectVisualData> data,
               game::BeautifyState state);

    game::BeautifyObject& BeautifyObject() const { return *_owner; }
    /// None where it only stands in for one.
    const Shared<const game::BeautifyObjectVisualData>& BeautifyObjectVisualData() const { return _data; }
    game::BeautifyState BeautifyState() const { return _state; }
    void SetBeautifyState(game::BeautifyState state) { _state = state; }

    /// What the player gets for building it.
    const std::vector<BeautifyItem>& UpgradeRewards() const { return _upgradeRewards; }

 private:
    std::vector<BeautifyItem> _upgradeRewards;
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisual, (Component), (), (), (_upgradeRewards))

    Ref<game::BeautifyObject> _owner;
    Shared<const game::BeautifyObjectVisualData> _data;
    game::BeautifyState _state = game::BeautifyState::Locked;
};

}  // namespace game
