#include "guilds/windows/UserRecruitmentViewModel.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildRecruitmentOfUserViewModel.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/widgets/ClearAtOnce.h"
#include "ui/widgets/TabButton.h"

namespace game {

REGISTER(UserRecruitmentViewModel);

void UserRecruitmentViewModel::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnUserRecruitmentsUpdated.Add(this, &UserRecruitmentViewModel::Refresh);
    guilds.OnApplyToGuild.Add(this, [this](bool succeeded, GuildService::Code) {
        if (!succeeded && TakesPart())  // an invitation that can't be accepted any more
            SayAbove(*_tabInvites, Loca::Get(LocaTable::Guild, "applytoguild_error_cannotapply"));
    });
    _tabInvites->OnClicked.Add(this, &UserRecruitmentViewModel::OnClickInvites);
    _tabApplications->OnClicked.Add(this, &UserRecruitmentViewModel::OnClickApplications);
}

void UserRecruitmentViewModel::Show(bool invites) {
    _showInvites = invites;
    Refresh();
}

void UserRecruitmentViewModel::Refresh() {
    _tabInvites->SetChosen(_showInvites);
    _tabApplications->SetChosen(!_showInvites);
    ClearAtOnce(*_containerRecruitmentInfo);
    bool isEmpty = true;
    for (auto& recruitment : GetService<GuildService>().UserRecruitments()) {
        if ((recruitment->RequestingSide == RequestingSide::GUILD) != _showInvites) continue;
        Instantiate(_guildRecruitmentOfUserVMPrefab, *_containerRecruitmentInfo).SetData(recruitment);
        isEmpty = false;
    }
    _noInvites->SetActive(isEmpty && _showInvites);
    _noApplications->SetActive(isEmpty && !_showInvites);
}

}  // namespace game
