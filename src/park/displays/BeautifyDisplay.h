#pragma once

#include "engine/paint/Picture.h"
#include "ui/display/Display.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class BeautifyObjectVisual;

struct BeautifyDisplayData {
    Ref<game::BeautifyObjectVisual> BeautifyObjectVisual;  // the stage that it stands above
};

/// The marker above a park object that can grow; its picture tells whether that takes coins or things of the
/// board, and a tick that what somebody asks for there can be delivered. A tap shows what its next stage
/// takes, or builds the stage where all has been brought for it already: then the marker shines.
/// `StageMarkers` opens and removes it.
class BeautifyDisplay : public Display<BeautifyDisplayData> {
 public:
    void Created() override;

    engine::Button& Button() const { return *_button; }

 private:
    void Refresh() override;
    void ShowTick();
    void Press();

    Ref<engine::Button> _button;
    Ref<Image> _ground, _icon;
    Ref<SceneObject> _light, _tick;
    Sprite _spriteUnlocked, _spriteUpgraded, _spriteForCoins, _spriteForThings;
    BOOST_DESCRIBE_CLASS(BeautifyDisplay, (BaseDisplay), (), (),
                         (_button, _ground, _icon, _light, _tick, _spriteUnlocked, _spriteUpgraded,
                          _spriteForCoins, _spriteForThings))
};

}  // namespace game
