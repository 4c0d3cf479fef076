#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "guilds/GuildService.h"

namespace engine {
class Button;
class TextField;
}  // namespace engine

namespace game {

class GuildRecruitmentOfGuildViewModel;
class InviteUserToGuildViewModel;
class PagedList;
class TabButton;

/// Who would like to join the guild, and friends to look for by name and invite. Lies over the members while
/// owner or moderators are at it.
class GuildRecruitmentViewModel : public Component {
 public:
    /// Lets them in. Their row goes with the answer, or earlier, when the guild hears that they are there.
    void Accept(GuildRecruitmentOfGuildViewModel& row);

    void Created() override;
    void Activated() override;

 private:
    void ShowTab(bool invites);
    void Refresh();
    Routine LetIn(Ref<GuildRecruitmentOfGuildViewModel> row);

    void OnClickSearch();
    void OnClickDeleteSearch();
    void OnSearchedUsers(const Shared<UserSearchResponse>& page);
    void ShowSearch();

    Ref<Button> _backButton;
    Ref<TabButton> _tabInvites, _tabApplications;
    Ref<SceneObject> _invites, _applications;  // what lies behind the tabs

    Ref<SceneObject> _containerRecruitmentInfo, _noApplications;
    Template<GuildRecruitmentOfGuildViewModel> _guildRecruitmentOfGuildVMPrefab;

    Ref<SceneObject> _gameObjectUserSearchInput, _gameObjectMaxMemberReached, _inviteHint;
    Ref<TextField> _inputUserSearch;
    Ref<Button> _buttonSearchUser, _deleteSearchButton;
    Ref<PagedList> _containerUserSearch;
    Template<InviteUserToGuildViewModel> _inviteUserToGuildVMPrefab;
    BOOST_DESCRIBE_CLASS(GuildRecruitmentViewModel, (Component), (), (),
                         (_backButton, _tabInvites, _tabApplications, _invites, _applications,
                          _containerRecruitmentInfo, _noApplications, _guildRecruitmentOfGuildVMPrefab,
                          _gameObjectUserSearchInput, _gameObjectMaxMemberReached, _inviteHint,
                          _inputUserSearch, _buttonSearchUser, _deleteSearchButton, _containerUserSearch,
                          _inviteUserToGuildVMPrefab))

    bool _showInvites = false;
    std::string _searched;  // the next pages are asked for with it, whatever is being written
};

}  // namespace game
