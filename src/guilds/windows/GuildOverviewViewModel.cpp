#include "guilds/windows/GuildOverviewViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildLine.h"
#include "guilds/windows/GuildTexts.h"

namespace game {

REGISTER(GuildOverviewViewModel);

void GuildOverviewViewModel::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnOwnGuildUpdated.Add(this, &GuildOverviewViewModel::Refresh);
    guilds.OnGuildRecruitmentsUpdated.Add(this, &GuildOverviewViewModel::Refresh);
    _buttonEditGuild->OnClicked.Add(this, [this] { _updateGuildViewModel->SetActive(true); });
}

void GuildOverviewViewModel::Refresh() {
    const auto& guilds = GetService<GuildService>();
    const auto& guild = guilds.OwnGuildMetadata();
    _imageGuildLoading->SetActive(!guild);
    _loaded->SetActive(guild != nullptr);
    const bool decides = guild && guilds.MayDecide(MemberRole::MODERATOR);
    _buttonEditGuild->SetActive(decides);
    if (!decides) _updateGuildViewModel->SetActive(false);
    if (!guild) return;
    _guild->Show(*guild);
    _textLanguages->SetText(GuildLanguageText(guild->LanguageCode));
    _textMemberCount->SetText(MemberCountText(guilds));
    _textApplicationCount->SetText(ApplicationCountText(guilds));
}

}  // namespace game
