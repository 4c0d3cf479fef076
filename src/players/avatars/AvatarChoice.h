#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Group;
}

namespace game {

struct AvatarTemplate;
struct FrameTemplate;
class UserAvatarComponent;

/// A button of `PopupAvatar`: a face in its frame.
class AvatarChoice : public Component {
 public:
    void Show(const Shared<const AvatarTemplate>& face, const Shared<const FrameTemplate>& frame,
              bool isChosen);
    /// Pale, with a lock, and deaf to touches.
    void Lock();

 private:
    Ref<UserAvatarComponent> _avatar;
    Ref<Group> _paleness;
    Ref<SceneObject> _mark, _lock;
    BOOST_DESCRIBE_CLASS(AvatarChoice, (Component), (), (), (_avatar, _paleness, _mark, _lock))
};

}  // namespace game
