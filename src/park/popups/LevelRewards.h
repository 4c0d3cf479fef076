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
    /// Called once. `visitor` stands for those who come then.
    void ShowNextLevel(const Sprite& visitor);
    const std::vector<Ref<LevelUpRewardEntry>>& Entries() const { return _entries; }

 private:
    LevelUpRewardEntry& Add();

    Template<LevelUpRewardEntry> _rewardPrefab;
    BOOST_DESCRIBE_CLASS(LevelRewards, (Component), (), (), (_rewardPrefab))

    std::vector<Ref<LevelUpRewardEntry>> _entries;
};

}  // namespace game
