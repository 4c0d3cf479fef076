#include "guilds/windows/GuildButton.h"

#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Button.h"
#include "guilds/windows/Pennant.h"
#include "guilds/windows/PopupGuild.h"
#include "guilds/windows/PopupNoGuild.h"
#include "park/hud/BeautifyHUD.h"

namespace game {

REGISTER(GuildButton);

namespace {

bool IsGuildWindowOpen() {
    auto& popups = GetService<PopupService>();
    return popups.CheckPopupOpen<PopupGuild>() || popups.CheckPopupOpen<PopupNoGuild>();
}

}  // namespace

void GuildButton::Created() {
    Need<Button>().OnClicked.Add(this, &GuildButton::OnClickGuild);
    ServiceCore::Instance->WhenStarted(this, [this] {
        auto& guilds = GetService<GuildService>();
        SetActive(guilds.IsUnlocked());
        if (guilds.IsUnlocked()) return Unlock();
        guilds.OnGuildUnlocked.Add(this, &GuildButton::Unlock);
    });
}

void GuildButton::Unlock() {
    SetActive(true);
    SetMarked(true);
    ShowGuild();
    auto& guilds = GetService<GuildService>();
    guilds.OnOwnGuildUpdated.Add(this, &GuildButton::ShowGuild);
    guilds.OnGuildAvailabilityChanged.Add(this, &GuildButton::OnGuildAvailabilityChanged);
    guilds.OnGuildHistoryUpdated.Add(this, &GuildButton::MarkChat);
    guilds.OnGuildMessagesUpdated.Add(this, &GuildButton::MarkChat);
    guilds.OnUserRecruitmentsUpdated.Add(this, [this](const GuildService::Recruitments& recruitments) {
        OnRecruitmentsUpdated(recruitments, _guildRecruitmentsOfUser);
    });
    guilds.OnGuildRecruitmentsUpdated.Add(this, [this](const GuildService::Recruitments& recruitments) {
        OnRecruitmentsUpdated(recruitments, _guildRecruitmentsOfGuild);
    });
}

void GuildButton::ShowGuild() {
    auto& guild = GetService<GuildService>().OwnGuildMetadata();
    _pennant->SetActive(static_cast<bool>(guild));
    _noPennant->SetActive(!guild);
    if (guild) _pennant->Show(guild->Id, guild->Tag);
}

void GuildButton::SetMarked(bool marked) {
    _exclamation->SetActive(marked);
    _wind->SetEnabled(marked);  // also when the park is seen again
    if (!marked) _wind->Rest();
}

void GuildButton::Mark(std::int32_t tab) {
    if (IsGuildWindowOpen()) return;
    _guildExclamationMarkers.push_back(tab);
    SetMarked(true);
}

void GuildButton::OnGuildAvailabilityChanged() {
    if (!IsGuildWindowOpen()) SetMarked(true);
}

void GuildButton::OnRecruitmentsUpdated(const GuildService::Recruitments& recruitments,
                                        std::optional<std::size_t>& known) {
    if (known && recruitments.size() > *known) Mark(PopupGuild::Members);
    known = recruitments.size();
}

void GuildButton::MarkChat() {
    const bool knewAll = _chatNews.KnowsAll();
    if (_chatNews.HaveCome() && knewAll) Mark(PopupGuild::Chat);
}

void GuildButton::OnClickGuild() {
    if (IsParkBusy() || IsGuildWindowOpen()) return;
    SetMarked(false);
    if (GetService<GuildService>().IsAvailable()) {
        OpenWindow();
    } else {
        GuildWindow::TellUnavailable();
    }
    _guildExclamationMarkers.clear();
}

void GuildButton::OpenWindow() {
    auto& popups = GetService<PopupService>();
    if (!GetService<GuildService>().UserInGuild()) {
        popups.OpenPopup<PopupNoGuild>({.NewRecruitments = !_guildExclamationMarkers.empty()},
                                       GuildWindow::Layer);
        return;
    }
    auto& window = popups.OpenPopup<PopupGuild>(
        {.TabToOpen = _guildTabToOpen, .ExclamationMarkers = _guildExclamationMarkers}, GuildWindow::Layer);
    window.OnClose.Add(this, [this, &window] { _guildTabToOpen = window.CurrentTab(); });
}

}  // namespace game
