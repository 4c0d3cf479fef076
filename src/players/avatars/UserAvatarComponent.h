#pragma once

#include <optional>

#include "core/Engine.h"
#include "core/net/profiles/UserData.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

struct AvatarTemplate;
struct FrameTemplate;

/// A player's face in its frame; the prefab "Avatar" is one.
class UserAvatarComponent : public Component {
 public:
    /// Without a profile, as after a start without a connection, the first of each.
    void SetUserData(const std::optional<UserData>& userData);
    void Show(const Shared<const AvatarTemplate>& face, const Shared<const FrameTemplate>& frame,
              bool isLocked = false);
    /// The face of who plays here, from now on also when they choose another. Where it is a button, that is
    /// where they do.
    void ShowOwn();

 private:
    Ref<Image> _ground, _imageAvatar, _imageFrame;
    BOOST_DESCRIBE_CLASS(UserAvatarComponent, (Component), (), (), (_ground, _imageAvatar, _imageFrame))
};

}  // namespace game
