#pragma once

#include "core/Engine.h"
#include "engine/base/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Area;
class Text;
}  // namespace engine

namespace game {

class AnimalViewRewardEntryRewardEntry;

/// Says what something is that an animal's levels give, until the next tap: above it, and wherever the list
/// of levels is scrolled. There is one for all of them.
class AnimalRewardDescription : public Component {
 public:
    /// Shows that of a reward, or takes it away when it is asked for once more.
    void Toggle(AnimalViewRewardEntryRewardEntry& reward);

    void LateInFrame() override;

 private:
    void Hide();
    void Follow();
    bool IsTouchedElsewhere() const;

    Ref<Text> _text;
    Ref<Area> _window;  // of the list
    Vector2 _margin;    // by which it is larger than the text
    BOOST_DESCRIBE_CLASS(AnimalRewardDescription, (Component), (), (), (_text, _window, _margin))

    Ref<AnimalViewRewardEntryRewardEntry> _reward;
};

}  // namespace game
