#include "guilds/windows/GuildRecruitmentOfUserViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildLine.h"
#include "guilds/windows/GuildTexts.h"
#include "guilds/windows/GuildWindow.h"
#include "guilds/windows/UserRecruitmentViewModel.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(GuildRecruitmentOfUserViewModel);

void GuildRecruitmentOfUserViewModel::Created() {
    _buttonAccept->OnClicked.Add(this, &GuildRecruitmentOfUserViewModel::OnClickAccept);
    _buttonDecline->OnClicked.Add(this, &GuildRecruitmentOfUserViewModel::OnClickDecline);
    _buttonBlock->OnClicked.Add(this, &GuildRecruitmentOfUserViewModel::OnClickBlock);
}

void GuildRecruitmentOfUserViewModel::SetData(const Shared<Recruitment>& recruitment) {
    _recruitment = recruitment;
    const auto& guild = recruitment->Guild;
    _guildLine->SetActive(static_cast<bool>(guild));
    if (guild) _guildLine->Show(*guild);
    _textTime->SetText(RequestTimeText(*recruitment));
    _textRecruitment->SetText(recruitment->Text);
    _containerButtons->SetActive(guild && recruitment->RequestingSide == RequestingSide::GUILD);
}

void GuildRecruitmentOfUserViewModel::OnClickAccept() {
    if (!_accepting.Running()) _accepting = Object().GetInParents<UserRecruitmentViewModel>()->Accept(*this);
}

void GuildRecruitmentOfUserViewModel::OnClickDecline() {
    GetService<GuildService>().DeclineInvitationToGuild(GuildId(), false);
}

/// The question outlives this row when the list changes meanwhile.
void GuildRecruitmentOfUserViewModel::OnClickBlock() {
    auto& guilds = GetService<GuildService>();
    Object().GetInParents<GuildWindow>()->Ask<PopupStandard>(
        {.TextTitle = Loca::Get(LocaTable::Guild, "title_guildinvitation_block"),
         .TextDescription = Loca::Get(LocaTable::Guild, "desc_guildinvitation_block"),
         .TextButton = Loca::Get(LocaTable::Guild, "btn_block"),
         .OnButtonClicked = {&guilds, [&guilds, guild = GuildId()](BasePopup& popup) {
                                 guilds.DeclineInvitationToGuild(guild, true);
                                 popup.Close();
                             }}});
}

}  // namespace game
