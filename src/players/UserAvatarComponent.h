#pragma once

#include <optional>

#include "core/Engine.h"
#include "core/net/profiles/UserData.h"
#include "engine/scene/Component.h"

namespace game {

/// A player's face.
class UserAvatarComponent : public Component {
 public:
    /// Without a profile, as after a start without a connection, the first face. So far there is no other.
    void SetUserData(const std::optional<UserData>&) {}
    /// The face of who plays here, from now on also when they choose another.
    void ShowOwn();

 private:
    BOOST_DESCRIBE_CLASS(UserAvatarComponent, (Component), (), (), ())
};

}  // namespace game
