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

/// Says what something is that an animal's levels give: above it, and wherever the list of levels is
/// scrolled. There is one for all of them.
class AnimalRewardDescription : public Component {
 public:
    /// Of that reward, until it is asked for once more.
    void Toggle(AnimalViewRewardEntryRewardEntry& reward);
    void Hide();

    void LateInFrame() override;

 private:
    void Follow();

    Ref<Text> _text;
    Ref<Area> _window;  // of the list
    Vector2 _margin;    // by which it is larger than the text
    BOOST_DESCRIBE_CLASS(AnimalRewardDescription, (Component), (), (), (_text, _window, _margin))

    Ref<AnimalViewRewardEntryRewardEntry> _reward;
};

}  // namespace game
