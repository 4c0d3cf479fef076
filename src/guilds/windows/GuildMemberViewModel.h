#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Button;
class DropDown;
}  // namespace engine

namespace game {

class GuildWindow;

/// A member of the guild, and what one may do to them: the owner gives roles and removes people, and
/// everybody can leave. What comes of it is seen when the list is made anew.
class GuildMemberViewModel : public Component {
 public:
    void SetGuildMember(const Shared<GuildMember>& member);
    /// For what may change while it is there: the member's name, face and last visit.
    void Refresh();
    /// The last of its group has no line below it.
    void EndGroup() { _imageSeparator->SetActive(false); }

    void Created() override;

 private:
    void OnChangeRole(int chosen);
    void AskToHandOver();
    void OnClickKick();
    void OnClickLeave();
    static void AskToLeave(GuildWindow& window);
    std::string UserName() const;

    Ref<DropDown> _dropdownRole;
    Ref<Button> _buttonKick, _buttonLeaveGuild;
    Ref<SceneObject> _imageSeparator;
    BOOST_DESCRIBE_CLASS(GuildMemberViewModel, (Component), (), (),
                         (_dropdownRole, _buttonKick, _buttonLeaveGuild, _imageSeparator))

    Shared<GuildMember> _guildMember;
};

}  // namespace game
