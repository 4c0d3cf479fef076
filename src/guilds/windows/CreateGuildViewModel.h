#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game {

class GuildForm;
class Pennant;

/// Founds a guild. Until then it has no id, and so no looks of its own: its tag flies on several pennants.
class CreateGuildViewModel : public Component {
 public:
    void Created() override;

 private:
    void ShowTag(const std::string& tag);
    void OnClickCreate();
    void OnCreateGuild(bool success, std::int64_t code);

    Ref<GuildForm> _form;
    Ref<Button> _createGuildButton;
    std::vector<Ref<Pennant>> _pennants;
    BOOST_DESCRIBE_CLASS(CreateGuildViewModel, (Component), (), (), (_form, _createGuildButton, _pennants))
};

}  // namespace game
