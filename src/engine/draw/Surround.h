#pragma once

#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {

/// What a window of another shape shows beside the screen: this picture, stretched over the whole window
/// behind it. Without one it stays black there.
class Surround : public Component {
 public:
    void Activated() override;
    void Deactivated() override;

 private:
    Sprite _sprite;
    BOOST_DESCRIBE_CLASS(Surround, (Component), (), (), (_sprite))
};

}  // namespace engine
