#include "guilds/windows/PopupGuild.h"

#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "guilds/windows/GuildTabs.h"

namespace game {

REGISTER(PopupGuild);

void PopupGuild::Fill() {
    auto& guilds = GetService<GuildService>();
    _guildTabs->OnTapped.Add(this, &PopupGuild::UpdateTabs);
    _exclamationMarcChat->SetActive(Contains(Data().ExclamationMarkers, Chat));
    _exclamationMarcMembers->SetActive(Contains(Data().ExclamationMarkers, Members));
    _guildRecruitments = guilds.GuildRecruitments().size();
    _chatNews.HaveCome();
    guilds.OnGuildMessagesUpdated.Add(this, &PopupGuild::MarkChat);
    guilds.OnGuildHistoryUpdated.Add(this, &PopupGuild::MarkChat);
    guilds.OnGuildRecruitmentsUpdated.Add(this, &PopupGuild::MarkMembers);
    if (guilds.UserInGuild() && !guilds.IsOutdated()) {
        guilds.GetMemberProfiles();
    } else {
        guilds.GetCurrentUsersGuild();
    }
    UpdateTabs(Data().TabToOpen);
}

void PopupGuild::UpdateTabs(std::int32_t tab) {
    _currentTab = tab == Chat || tab == Members ? tab : Overview;
    _guildTabs->Show(_currentTab);
    if (tab == Chat) _exclamationMarcChat->SetActive(false);
    if (tab == Members) _exclamationMarcMembers->SetActive(false);
}

void PopupGuild::MarkChat() {
    if (_chatNews.HaveCome() && _currentTab != Chat) _exclamationMarcChat->SetActive(true);
}

void PopupGuild::MarkMembers(const GuildService::Recruitments& recruitments) {
    if (_currentTab != Members && recruitments.size() > _guildRecruitments)
        _exclamationMarcMembers->SetActive(true);
    _guildRecruitments = recruitments.size();
}

}  // namespace game
