#include "guilds/windows/PopupNoGuild.h"

#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "guilds/windows/GuildTabs.h"
#include "guilds/windows/UserRecruitmentViewModel.h"

namespace game {

REGISTER(PopupNoGuild);

void PopupNoGuild::Fill() {
    auto& guilds = GetService<GuildService>();
    _guildTabs->OnTapped.Add(this, &PopupNoGuild::UpdateTabs);
    _exclamationMarcRecruitment->SetActive(Data().NewRecruitments);
    _userRecruitments = guilds.UserRecruitments().size();
    guilds.OnUserRecruitmentsUpdated.Add(this, &PopupNoGuild::MarkNews);
    guilds.OnOwnGuildUpdated.Add(this, &PopupNoGuild::FollowCooldown);
    if (guilds.IsOutdated()) {
        guilds.GetCurrentUsersGuild();
    } else {
        guilds.GetUserRecruitments();
    }
    UpdateTabs(IsCoolingDown() ? Cooldown : Join);
}

bool PopupNoGuild::IsCoolingDown() const {
    return GetService<GuildService>().HoppingCooldownEnd() > App::Clock().UtcNow();
}

void PopupNoGuild::UpdateTabs(std::int32_t tab) {
    if (tab < Cooldown || tab > Recruitment) return;
    _currentTab = tab;
    _guildTabs->Show(tab);
    _hoppingCooldown->SetActive(tab == Cooldown);
    if (tab == Cooldown) ShowCooldown();
    if (tab == Recruitment) _exclamationMarcRecruitment->SetActive(false);
}

void PopupNoGuild::ShowApplications() {
    UpdateTabs(Recruitment);
    _userRecruitmentVM->OnClickApplications();
}

void PopupNoGuild::ShowCooldown() {
    _knowsCooldown = true;
    const DateTime end = GetService<GuildService>().HoppingCooldownEnd();
    _textHoppingCooldown->SetText(end == GuildService::UnknownEnd
                                      ? Loca::Get(LocaTable::Guild, "guild_hopping_cooldown_unknown")
                                      : Loca::Filled(Loca::Get(LocaTable::Guild, "guild_hopping_cooldown"),
                                                     "$time$", DateAndTimeText(end)));
}

/// The server has said anew whether the player may join. Who is founding a guild goes on with that, and so
/// does who looks at guilds and knows that they have to wait.
void PopupNoGuild::FollowCooldown() {
    if (GetService<GuildService>().UserInGuild()) return;  // the window is closing
    if (_currentTab == Cooldown || (_currentTab == Join && !_knowsCooldown))
        UpdateTabs(IsCoolingDown() ? Cooldown : Join);
}

void PopupNoGuild::MarkNews(const GuildService::Recruitments& recruitments) {
    if (_currentTab != Recruitment && recruitments.size() > _userRecruitments)
        _exclamationMarcRecruitment->SetActive(true);
    _userRecruitments = recruitments.size();
}

}  // namespace game
