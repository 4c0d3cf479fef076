#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace game {

class BeautifyObjectVisual;

/// A button of a test scene that rewards the player as the park does: for a new level, for a stage that has
/// been built, or just so.
class GivesRewards : public Component {
 public:
    void Created() override;

 private:
    void Give();

    std::vector<BeautifyItem> _rewards;
    std::int32_t _level = 0;
    Optional<BeautifyObjectVisual> _stage;
    BOOST_DESCRIBE_CLASS(GivesRewards, (Component), (), (), (_rewards, _level, _stage))
};

}  // namespace game
