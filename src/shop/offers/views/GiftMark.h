#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows its sign while the shop has something for nothing, such as the daily gift.
class GiftMark : public Component {
 public:
    void Created() override;

 private:
    void Refresh();

    Ref<SceneObject> _shopMarker;
    BOOST_DESCRIBE_CLASS(GiftMark, (Component), (), (), (_shopMarker))
};

}  // namespace game
