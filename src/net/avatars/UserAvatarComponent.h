#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "net/profiles/UserData.h"

namespace game {

/// A player's face. Whoever shows it says whose it is, and says so again when that player has chosen another.
class UserAvatarComponent : public Component {
 public:
    /// Without a profile, as after a start without a connection, the first face. So far there is no other.
    void SetUserData(const std::optional<UserData>&) {}

 private:
    BOOST_DESCRIBE_CLASS(UserAvatarComponent, (Component), (), (), ())
};

}  // namespace game
