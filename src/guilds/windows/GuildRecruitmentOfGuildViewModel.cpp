#include "guilds/windows/GuildRecruitmentOfGuildViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildRecruitmentViewModel.h"
#include "guilds/windows/GuildTexts.h"
#include "guilds/windows/GuildWindow.h"
#include "guilds/windows/PlayerCard.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(GuildRecruitmentOfGuildViewModel);

void GuildRecruitmentOfGuildViewModel::Created() {
    _buttonAccept->OnClicked.Add(
        this, [this] { Object().GetInParents<GuildRecruitmentViewModel>()->Accept(*this); });
    _buttonDecline->OnClicked.Add(
        this, [this] { GetService<GuildService>().DeclineUserApplicationToGuild(Applicant(), false); });
    _buttonBlock->OnClicked.Add(this, &GuildRecruitmentOfGuildViewModel::OnClickBlock);
}

void GuildRecruitmentOfGuildViewModel::SetData(const Shared<Recruitment>& recruitment) {
    _recruitment = recruitment;
    const auto& player = recruitment->UserMetaData;
    _player->Show(player);
    _textLevel->Object().Parent()->SetActive(player.has_value());
    _textLevel->SetText(player ? Loca::Number(player->Level) : "");
    _textTime->SetText(RequestTimeText(*recruitment));
    _textRecruitment->SetText(recruitment->Text);
    _buttonAccept->SetInteractable(GetService<GuildService>().OwnGuildMetadata()->Members.size() <
                                   GuildService::MaxMember);
}

/// The question outlives this row when the list changes meanwhile.
void GuildRecruitmentOfGuildViewModel::OnClickBlock() {
    auto& guilds = GetService<GuildService>();
    auto block = [&guilds, applicant = Applicant()](BasePopup& popup) {
        guilds.DeclineUserApplicationToGuild(applicant, true);
        popup.Close();
    };
    Object().GetInParents<GuildWindow>()->Ask<PopupStandard>(
        {.TextTitle = Loca::Get(LocaTable::Guild, "title_userapplication_block"),
         .TextDescription = Loca::Get(LocaTable::Guild, "desc_userapplication_block"),
         .TextButton = Loca::Get(LocaTable::Guild, "btn_block"),
         .OnButtonClicked = {&guilds, block}});
}

}  // namespace game
