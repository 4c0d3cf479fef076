#include "guilds/windows/GuildWindow.h"

#include "core/localization/Loca.h"
#include "core/net/push/WebSocketService.h"
#include "core/util/SpriteService.h"
#include "engine/describe/Register.h"
#include "guilds/GuildService.h"
#include "guilds/windows/PopupGuild.h"
#include "guilds/windows/PopupNoGuild.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(GuildWindow);

void GuildWindow::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnOwnGuildUpdated.Add(this, &GuildWindow::FollowGuild);
    guilds.OnGuildAvailabilityChanged.Add(this, &GuildWindow::FollowLine);
}

/// Whoever comes back to it reads what has happened meanwhile.
void GuildWindow::AppPaused(bool paused) {
    if (!paused) GetService<GuildService>().GetCurrentUsersGuild();
}

void GuildWindow::FollowGuild() {
    if (GetService<GuildService>().UserInGuild() != _forMembers) HandOver();
}

void GuildWindow::HandOver() {
    if (!Leave()) return;
    auto& popups = GetService<PopupService>();
    if (_forMembers) {
        popups.OpenPopup<PopupNoGuild>({}, Layer);
    } else {
        popups.OpenPopup<PopupGuild>({}, Layer);
    }
}

void GuildWindow::FollowLine(bool isAvailable) {
    if (!isAvailable && Leave()) TellUnavailable();
}

bool GuildWindow::Leave() {
    auto& popup = Need<BasePopup>();
    if (popup.IsClosing()) return false;
    if (_question) _question->Close();
    popup.Close();
    return true;
}

void GuildWindow::TellUnavailable() {
    GetService<WebSocketService>().TryAgain();
    GetService<PopupService>().OpenPopup<PopupStandard>(
        OkMessage(Loca::Get(LocaTable::Guild, "title_guild_unavailable"),
                  Loca::Get(LocaTable::Guild, "desc_guild_unavailable"),
                  GetService<SpriteService>().GetSprite(SpriteAtlasName::MergeObjects, "chickwolf_1")),
        PopupLayer::Notice);
}

}  // namespace game
