#include "guilds/windows/GuildMemberOverviewViewModel.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "guilds/windows/GuildLine.h"
#include "guilds/windows/GuildMemberViewModel.h"
#include "guilds/windows/GuildTexts.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(GuildMemberOverviewViewModel);

void GuildMemberOverviewViewModel::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnOwnGuildUpdated.Add(this, &GuildMemberOverviewViewModel::Refresh);  // also when somebody comes
    guilds.OnOwnGuildMemberUpdated.Add(this, [this] {
        for (auto* row : Object().AllInChildren<GuildMemberViewModel>()) row->Refresh();
    });
    guilds.OnGuildRecruitmentsUpdated.Add(this, &GuildMemberOverviewViewModel::MarkRecruitment);
    _buttonRecruitment->OnClicked.Add(this, &GuildMemberOverviewViewModel::OnClickRecruitment);
    _guildRecruitments = guilds.GuildRecruitments().size();
}

void GuildMemberOverviewViewModel::Activated() {
    _recruitmentViewModel->SetActive(false);
    _exclamationMarcRecruitment->SetActive(std::ranges::any_of(
        GetService<GuildService>().GuildRecruitments(),
        [](auto& recruitment) { return recruitment->RequestingSide == RequestingSide::USER; }));
    Refresh();
}

void GuildMemberOverviewViewModel::Refresh() {
    if (!TakesPart()) return;
    const auto& guilds = GetService<GuildService>();
    ShowGroup(*_ownerContainer, MemberRole::OWNER);
    ShowGroup(*_moderatorContainer, MemberRole::MODERATOR);
    ShowGroup(*_memberContainer, MemberRole::MEMBER);
    const bool decides = guilds.UserInGuild() && guilds.MayDecide(MemberRole::MODERATOR);
    _recruitmentContainer->SetActive(decides);
    if (!decides) return _recruitmentViewModel->SetActive(false);
    _recruitmentContainer->Show(*guilds.OwnGuildMetadata());
    _textMemberCount->SetText(MemberCountText(guilds));
    _textApplicationCount->SetText(ApplicationCountText(guilds));
}

void GuildMemberOverviewViewModel::ShowGroup(SceneObject& container, MemberRole role) {
    SceneObject& group = *container.Parent();  // with its heading
    group.SetActive(true);                     // rows wake up before they are filled
    ClearAtOnce(container);
    Ref<GuildMemberViewModel> last;
    if (const auto& guild = GetService<GuildService>().OwnGuildMetadata()) {
        for (auto& member : guild->Members) {
            if (member->Role != role) continue;
            last = &Instantiate(_guildMemberVMPrefab, container);
            last->SetGuildMember(member);
        }
    }
    if (last) last->EndGroup();
    group.SetActive(static_cast<bool>(last));
}

void GuildMemberOverviewViewModel::MarkRecruitment(const GuildService::Recruitments& recruitments) {
    if (!_recruitmentViewModel->Active() && recruitments.size() > _guildRecruitments)
        _exclamationMarcRecruitment->SetActive(true);
    _guildRecruitments = recruitments.size();
    if (GetService<GuildService>().UserInGuild())
        _textApplicationCount->SetText(ApplicationCountText(GetService<GuildService>()));
}

void GuildMemberOverviewViewModel::OnClickRecruitment() {
    _exclamationMarcRecruitment->SetActive(false);
    _recruitmentViewModel->SetActive(true);
}

}  // namespace game
