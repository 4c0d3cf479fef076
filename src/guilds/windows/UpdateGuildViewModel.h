#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game {

class GuildForm;

/// Lies over the overview of a guild while its owner or a moderator changes what it says of itself.
class UpdateGuildViewModel : public Component {
 public:
    void Created() override;
    void Activated() override;
    void Deactivated() override;

 private:
    void OnClickUpdate();
    void OnUserUpdatedOwnGuild(bool success, std::int64_t code);

    Ref<GuildForm> _form;
    Ref<Button> _backButton, _updateGuildButton;
    BOOST_DESCRIBE_CLASS(UpdateGuildViewModel, (Component), (), (), (_form, _backButton, _updateGuildButton))
};

}  // namespace game
