#include "guilds/windows/GuildOverviewViewModel.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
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
    _loaded->SetActive(static_cast<bool>(guild));
    const bool decides = guild && guilds.MayDecide(MemberRole::MODERATOR);
    _buttonEditGuild->SetActive(decides);
    if (!decides) _updateGuildViewModel->SetActive(false);
    if (!guild) return;
    _guild->Show(*guild);
    _textLanguages->SetText(GuildLanguageText(guild->LanguageCode));
    _textMemberCount->SetText(MemberCountText(guilds));
    _textApplicationCount->SetText(ApplicationCountText(guilds));
    _textApplicationCount->Object().Parent()->SetActive(decides);  // others don't hear who has asked
    FitScene();
}

/// The scene takes what the words leave, so that the page is full and the button in sight.
void GuildOverviewViewModel::FitScene() {
    constexpr float Lowest = 600, Usual = 1000, Highest = 1300;
    const Area& content = _loaded->Content();
    content.Need<Layout>().Arrange();
    const float left = _loaded->Window().Size().y - content.Size().y;
    const float height = std::clamp(_scene->Size().y + left, Lowest, Highest);
    _scene->SetSize({_scene->Size().x, height});
    _pennant->SetLocalScale(height / Usual);
}

}  // namespace game
