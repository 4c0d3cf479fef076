#pragma once

#include "guilds/GuildService.h"
#include "guilds/windows/GuildWindow.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class GuildTabs;
class UserRecruitmentViewModel;

struct PopupNoGuildData {
    PopupType Type = PopupType::Default;
    bool NewRecruitments = false;
};

/// For players without a guild: founding one, finding one, and what they have asked for or were asked. Who
/// has just left one first reads until when they can't join another.
class PopupNoGuild : public Popup<PopupNoGuildData> {
 public:
    enum Tab : std::int32_t { Cooldown = -1, Create, Join, Recruitment };

    void UpdateTabs(std::int32_t tab);
    /// What the player has just asked a guild waits there.
    void ShowApplications();
    bool IsCoolingDown() const;

    PopupManner Manner() const override { return GuildWindow::Manner(); }

 private:
    void Fill() override;
    void ShowCooldown();
    void FollowCooldown();
    void MarkNews(const GuildService::Recruitments& recruitments);

    Ref<GuildTabs> _guildTabs;
    Ref<UserRecruitmentViewModel> _userRecruitmentVM;
    Ref<SceneObject> _exclamationMarcRecruitment, _hoppingCooldown;
    Ref<Text> _textHoppingCooldown;
    BOOST_DESCRIBE_CLASS(PopupNoGuild, (BasePopup), (), (),
                         (_guildTabs, _userRecruitmentVM, _exclamationMarcRecruitment, _hoppingCooldown,
                          _textHoppingCooldown))

    std::int32_t _currentTab = Cooldown;
    bool _knowsCooldown = false;
    std::size_t _userRecruitments = 0;
};

}  // namespace game
