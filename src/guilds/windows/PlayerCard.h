#pragma once

#include <optional>

#include "core/Engine.h"
#include "core/net/profiles/UserData.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

class UserAvatarComponent;

/// Shows a player wherever one is listed or written to: the face and the name, and what else the prefab has
/// room for. The prefab "PlayerCard" has all of it, and a "side" for what can be done about them.
class PlayerCard : public Component {
 public:
    /// Without a profile there is a face, but no name.
    void Show(const std::optional<UserData>& player);

 private:
    Ref<UserAvatarComponent> _avatar;
    Ref<Text> _textUserName;
    Optional<Text> _textUserLevel, _textLastActive;
    BOOST_DESCRIBE_CLASS(PlayerCard, (Component), (), (),
                         (_avatar, _textUserName, _textUserLevel, _textLastActive))
};

}  // namespace game
