#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class LevelUpRewardEntry;

/// The row of what the park's next level brings: room for more visitors, and then the rewards. The popups
/// that tell of levels have one.
class LevelRewards : public Component {
 public:
    /// Called once.
    void ShowNextLevel();
    const std::vector<Ref<LevelUpRewardEntry>>& Entries() const { return _entries; }

 private:
    LevelUpRewardEntry& Add();

    Template<LevelUpRewardEntry> _rewardPrefab;
    Sprite _visitorSprite;
    BOOST_DESCRIBE_CLASS(LevelRewards, (Component), (), (), (_rewardPrefab, _visitorSprite))

    std::vector<Ref<LevelUpRewardEntry>> _entries;
};

}  // namespace game
