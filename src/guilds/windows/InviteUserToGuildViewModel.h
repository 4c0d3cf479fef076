#pragma once

#include "core/Engine.h"
#include "core/net/profiles/UserData.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game {

/// A player who was found by name, and can be invited with a few words. It only says what went wrong.
class InviteUserToGuildViewModel : public Component {
 public:
    void SetUserData(const UserData& player);

    void Created() override;

 private:
    void OnClickInvite();
    Routine Invite(std::string text);

    Ref<Button> _buttonInvite;
    BOOST_DESCRIBE_CLASS(InviteUserToGuildViewModel, (Component), (), (), (_buttonInvite))

    UserData _userData;
};

}  // namespace game
