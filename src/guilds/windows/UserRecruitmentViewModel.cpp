#include "guilds/windows/UserRecruitmentViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildRecruitmentOfUserViewModel.h"
#include "ui/widgets/ClearAtOnce.h"
#include "ui/widgets/TabButton.h"

namespace game {

REGISTER(UserRecruitmentViewModel);

void UserRecruitmentViewModel::Created() {
    GetService<GuildService>().OnUserRecruitmentsUpdated.Add(this, &UserRecruitmentViewModel::Refresh);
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
