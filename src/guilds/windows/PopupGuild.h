#pragma once

#include <vector>

#include "guilds/GuildService.h"
#include "guilds/windows/ChatNews.h"
#include "guilds/windows/GuildWindow.h"
#include "ui/popup/Popup.h"

namespace game {

class GuildTabs;

struct PopupGuildData {
    PopupType Type = PopupType::Default;
    std::int32_t TabToOpen = 0;
    std::vector<std::int32_t> ExclamationMarkers;  // the tabs that have news
};

/// The window of a player's guild: what it says of itself, its chat, and its people. Its tabs are marked
/// while they have news that nobody has seen.
class PopupGuild : public Popup<PopupGuildData> {
 public:
    enum Tab : std::int32_t { Overview, Chat, Members };

    std::int32_t CurrentTab() const { return _currentTab; }
    void UpdateTabs(std::int32_t tab);

    PopupManner Manner() const override { return GuildWindow::Manner(); }

 private:
    void Fill() override;
    void MarkChat();
    void MarkMembers(const GuildService::Recruitments& recruitments);

    Ref<GuildTabs> _guildTabs;
    Ref<SceneObject> _exclamationMarcChat, _exclamationMarcMembers;
    BOOST_DESCRIBE_CLASS(PopupGuild, (BasePopup), (), (),
                         (_guildTabs, _exclamationMarcChat, _exclamationMarcMembers))

    std::int32_t _currentTab = Overview;
    std::size_t _guildRecruitments = 0;
    ChatNews _chatNews;
};

}  // namespace game
