#pragma once

#include <optional>

#include "core/Engine.h"
#include "core/net/profiles/UserData.h"
#include "engine/scene/Component.h"

namespace engine {
class Area;
class Text;
}  // namespace engine

namespace game {

class UserAvatarComponent;

/// Shows a player wherever one is listed or written to: the face and the name, and what else the prefab has
/// room for. The prefab "PlayerCard" has all of it, and a "side" for what can be done about them.
class PlayerCard : public Component {
 public:
    /// Without a profile there is a face, but no name. The words have the room that the buttons at the side
    /// leave, so decide first which of them are there.
    void Show(const std::optional<UserData>& player);

 private:
    void FitWords();

    Ref<UserAvatarComponent> _avatar;
    Ref<Area> _words;
    Optional<SceneObject> _side;
    Ref<Text> _textUserName;
    Optional<Text> _textUserLevel, _textLastActive;
    BOOST_DESCRIBE_CLASS(PlayerCard, (Component), (), (),
                         (_avatar, _words, _side, _textUserName, _textUserLevel, _textLastActive))
};

}  // namespace game
