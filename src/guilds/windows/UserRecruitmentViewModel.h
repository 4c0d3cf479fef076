#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class GuildRecruitmentOfUserViewModel;
class TabButton;

/// What waits for an answer of a player without a guild: invitations, and what they have asked guilds.
class UserRecruitmentViewModel : public Component {
 public:
    void Created() override;
    void Activated() override { Refresh(); }

    void OnClickInvites() { Show(true); }
    void OnClickApplications() { Show(false); }
    /// A row's button: the player joins the guild that has invited them.
    RoutineHandle Accept(GuildRecruitmentOfUserViewModel& row);

 private:
    Routine Join(Ref<GuildRecruitmentOfUserViewModel> row);
    void Show(bool invites);
    void Refresh();

    Ref<TabButton> _tabInvites, _tabApplications;
    Ref<SceneObject> _containerRecruitmentInfo, _noInvites, _noApplications;
    Template<GuildRecruitmentOfUserViewModel> _guildRecruitmentOfUserVMPrefab;
    BOOST_DESCRIBE_CLASS(UserRecruitmentViewModel, (Component), (), (),
                         (_tabInvites, _tabApplications, _containerRecruitmentInfo, _noInvites,
                          _noApplications, _guildRecruitmentOfUserVMPrefab))

    bool _showInvites = true;
};

}  // namespace game
