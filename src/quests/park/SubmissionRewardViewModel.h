#pragma once

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

/// One step of a row of rewards, each paid for another thing that is handed in: done, the current one, or
/// still locked. The step's place is that among its siblings.
class SubmissionRewardViewModel : public Component {
 public:
    /// `actualSubmissionIndex` is the place of the current step.
    void SetData(const CountedItem& payout, std::size_t actualSubmissionIndex);

 private:
    Ref<Image> _imageIcon, _imageIndicator, _imageMarker;
    Ref<SceneObject> _glitterEffect;
    Sprite _spriteActive, _spriteInactive, _spriteCheck, _spriteLocked;
    BOOST_DESCRIBE_CLASS(SubmissionRewardViewModel, (Component), (), (),
                         (_imageIcon, _imageIndicator, _imageMarker, _glitterEffect, _spriteActive,
                          _spriteInactive, _spriteCheck, _spriteLocked))
};

}  // namespace game
