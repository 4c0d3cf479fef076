#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace game {

/// One stage of a park object.
class BeautifyObjectVisual : public Component {
 public:
    /// What the player gets for building it.
    const std::vector<BeautifyItem>& UpgradeRewards() const { return _upgradeRewards; }

 private:
    std::vector<BeautifyItem> _upgradeRewards;
    BOOST_DESCRIBE_CLASS(BeautifyObjectVisual, (Component), (), (), (_upgradeRewards))
};

}  // namespace game
