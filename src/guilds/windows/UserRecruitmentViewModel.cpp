#include "guilds/windows/UserRecruitmentViewModel.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildRecruitmentOfUserViewModel.h"
#include "guilds/windows/GuildWindow.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/widgets/ClearAtOnce.h"
#include "ui/widgets/TabButton.h"

namespace game {

REGISTER(UserRecruitmentViewModel);

void UserRecruitmentViewModel::Created() {
    GetService<GuildService>().OnUserRecruitmentsUpdated.Add(this, &UserRecruitmentViewModel::Refresh);
    _tabInvites->OnClicked.Add(this, &UserRecruitmentViewModel::OnClickInvites);
    _tabApplications->OnClicked.Add(this, &UserRecruitmentViewModel::OnClickApplications);
}

RoutineHandle UserRecruitmentViewModel::Accept(GuildRecruitmentOfUserViewModel& row) {
    return StartRoutine(Join(&row));
}

/// An invitation that can't be accepted any more leaves the list before its row could say so.
Routine UserRecruitmentViewModel::Join(Ref<GuildRecruitmentOfUserViewModel> row) {
    auto accept = GetService<GuildService>().AcceptInvitationToGuild(row->GuildId());
    if (!accept) co_return;
    co_await accept;
    if (accept->StatusCode() == GuildService::Joined) Object().GetInParents<GuildWindow>()->HandOver();
    if (accept->Succeeded() && row) row->Object().Destroy();
    if (IsRefusal(accept->StatusCode()))
        SayAbove(*_tabInvites, Loca::Get(LocaTable::Guild, "applytoguild_error_cannotapply"));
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
