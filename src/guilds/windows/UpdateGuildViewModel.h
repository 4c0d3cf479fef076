#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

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

 private:
    void OnClickUpdate();
    Routine Update(GuildPostData guild);

    Ref<GuildForm> _form;
    Ref<Button> _backButton, _updateGuildButton;
    BOOST_DESCRIBE_CLASS(UpdateGuildViewModel, (Component), (), (), (_form, _backButton, _updateGuildButton))

    RoutineHandle _updating;
};

}  // namespace game
