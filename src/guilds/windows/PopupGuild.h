#pragma once

#include <vector>

#include "guilds/windows/GuildWindow.h"
#include "ui/popup/Popup.h"

namespace game {

class GuildTabs;

struct PopupGuildData {
    PopupType Type = PopupType::Default;
    std::int32_t TabToOpen = 0;
    std::vector<std::int32_t> ExclamationMarkers;  // the tabs that have news
};

/// The window of a player's guild.
class PopupGuild : public Popup<PopupGuildData> {
 public:
    std::int32_t CurrentTab() const { return _currentTab; }

    PopupManner Manner() const override { return GuildWindow::Manner(); }

 private:
    BOOST_DESCRIBE_CLASS(PopupGuild, (BasePopup), (), (), ())

    std::int32_t _currentTab = 0;
};

}  // namespace game
