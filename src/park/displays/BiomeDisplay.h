#pragma once

#include "park/data/BiomeType.h"
#include "ui/display/Display.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

struct BiomeDisplayData {
    game::BiomeType BiomeType = game::BiomeType::None;  // where it leads
};

/// The way to another place of the park's world, above something that stands there.
class BiomeDisplay : public Display<BiomeDisplayData> {
 public:
    void Created() override;

 private:
    void Refresh() override;

    Ref<Button> _button;
    Ref<Image> _buttonIconImage;
    BOOST_DESCRIBE_CLASS(BiomeDisplay, (BaseDisplay), (), (), (_button, _buttonIconImage))
};

/// Has a `BiomeDisplay` float above its object as soon as the player may go there.
class BiomeDisplayHelper : public Component {
 public:
    void Created() override;
    void CheckContent() const;

 private:
    void Check();

    game::BiomeType _biomeType = game::BiomeType::None;
    BOOST_DESCRIBE_CLASS(BiomeDisplayHelper, (Component), (), (), (_biomeType))

    bool _isShown = false;
};

}  // namespace game
