#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "guilds/GuildService.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class GuildLine;
class GuildMemberViewModel;

/// The people of a guild by their roles. Owner and moderators also see how many would like to join, and get
/// to them from here.
class GuildMemberOverviewViewModel : public Component {
 public:
    void Created() override;
    void Activated() override;

 private:
    void Refresh();
    void ShowGroup(SceneObject& container, MemberRole role);
    void MarkRecruitment(const GuildService::Recruitments& recruitments);
    void OnClickRecruitment();

    Template<GuildMemberViewModel> _guildMemberVMPrefab;
    Ref<SceneObject> _ownerContainer, _moderatorContainer, _memberContainer;
    Ref<GuildLine> _recruitmentContainer;
    Ref<Text> _textMemberCount, _textApplicationCount;
    Ref<Button> _buttonRecruitment;
    Ref<SceneObject> _exclamationMarcRecruitment, _recruitmentViewModel;
    BOOST_DESCRIBE_CLASS(GuildMemberOverviewViewModel, (Component), (), (),
                         (_guildMemberVMPrefab, _ownerContainer, _moderatorContainer, _memberContainer,
                          _recruitmentContainer, _textMemberCount, _textApplicationCount, _buttonRecruitment,
                          _exclamationMarcRecruitment, _recruitmentViewModel))

    std::size_t _guildRecruitments = 0;
};

}  // namespace game
