#include "guilds/windows/GuildRecruitmentViewModel.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "guilds/GuildRequests.h"
#include "guilds/windows/GuildRecruitmentOfGuildViewModel.h"
#include "guilds/windows/GuildTexts.h"
#include "guilds/windows/InviteUserToGuildViewModel.h"
#include "guilds/windows/PagedList.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/widgets/ClearAtOnce.h"
#include "ui/widgets/TabButton.h"

namespace game {

REGISTER(GuildRecruitmentViewModel);

void GuildRecruitmentViewModel::Created() {
    auto& guilds = GetService<GuildService>();
    guilds.OnGuildRecruitmentsUpdated.Add(this, &GuildRecruitmentViewModel::Refresh);
    guilds.OnOwnGuildMemberUpdated.Add(this, &GuildRecruitmentViewModel::Refresh);  // there may be room now
    guilds.OnSearchedUsers.Add(this, &GuildRecruitmentViewModel::OnSearchedUsers);
    _backButton->OnClicked.Add(this, [this] { SetActive(false); });
    _tabInvites->OnClicked.Add(this, [this] { ShowTab(true); });
    _tabApplications->OnClicked.Add(this, [this] { ShowTab(false); });
    _buttonSearchUser->OnClicked.Add(this, &GuildRecruitmentViewModel::OnClickSearch);
    _inputUserSearch->OnEntered.Add(this, &GuildRecruitmentViewModel::OnClickSearch);
    _deleteSearchButton->OnClicked.Add(this, &GuildRecruitmentViewModel::OnClickDeleteSearch);
    _containerUserSearch->OnPageWanted.Add(
        this, [this](std::int32_t page) { GetService<GuildService>().SearchUserNames(_searched, page); });
}

void GuildRecruitmentViewModel::Activated() {
    OnClickDeleteSearch();
    ShowTab(_showInvites);
}

void GuildRecruitmentViewModel::ShowTab(bool invites) {
    _showInvites = invites;
    _tabInvites->SetChosen(invites);
    _tabApplications->SetChosen(!invites);
    _invites->SetActive(invites);
    _applications->SetActive(!invites);
    Refresh();
}

void GuildRecruitmentViewModel::Refresh() {
    const auto& guilds = GetService<GuildService>();
    if (!TakesPart() || !guilds.UserInGuild()) return;
    const bool isFull = guilds.OwnGuildMetadata()->Members.size() >= GuildService::MaxMember;
    _gameObjectUserSearchInput->SetActive(!isFull);
    _gameObjectMaxMemberReached->SetActive(isFull);

    ClearAtOnce(*_containerRecruitmentInfo);
    bool isEmpty = true;
    for (auto& recruitment : guilds.GuildRecruitments()) {
        if (recruitment->RequestingSide != RequestingSide::USER) continue;
        Instantiate(_guildRecruitmentOfGuildVMPrefab, *_containerRecruitmentInfo).SetData(recruitment);
        isEmpty = false;
    }
    _noApplications->SetActive(isEmpty);
}

void GuildRecruitmentViewModel::Accept(GuildRecruitmentOfGuildViewModel& row) { StartRoutine(LetIn(&row)); }

Routine GuildRecruitmentViewModel::LetIn(Ref<GuildRecruitmentOfGuildViewModel> row) {
    auto accept = GetService<GuildService>().AcceptUserApplicationToGuild(row->Applicant());
    if (!accept) co_return;
    co_await accept;
    if (accept->StatusCode() == GuildService::Joined)
        SayAbove(*_tabApplications, Loca::Get(LocaTable::Guild, "memberguild_accepted"));
    if (!row || !row->Object().Active()) co_return;  // the first of two quick taps has let them in
    if (!accept->Succeeded()) co_return SayAbove(*_tabApplications, WhyNotInvitedText(accept->StatusCode()));
    row->SetActive(false);
    row->Object().Destroy();
}

void GuildRecruitmentViewModel::OnClickSearch() {
    constexpr int Fewest = 3;
    const std::string& name = _inputUserSearch->Value();
    if (name.empty())
        return SayAbove(*_inputUserSearch, Loca::Get(LocaTable::Guild, "applyguild_error_missingfields"));
    if (Utf16Length(name) < Fewest)
        return SayAbove(*_inputUserSearch, Loca::Get(LocaTable::Guild, "inviteuser_error_insufficientchars"));
    _searched = name;
    _containerUserSearch->Begin();
    ShowSearch();
}

void GuildRecruitmentViewModel::OnClickDeleteSearch() {
    _searched.clear();
    _inputUserSearch->SetValue("");
    _containerUserSearch->Clear();
    ShowSearch();
}

void GuildRecruitmentViewModel::ShowSearch() {
    _containerUserSearch->SetActive(!_searched.empty());
    _deleteSearchButton->SetActive(!_searched.empty());
    _inviteHint->SetActive(_searched.empty());
}

void GuildRecruitmentViewModel::OnSearchedUsers(const Shared<UserSearchResponse>& page) {
    if (!_containerUserSearch->Answered()) return;
    if (page && !page->Users.empty()) {
        return _containerUserSearch->Add(
            *page, page->Users, {this, [this](const UserData& player, SceneObject& list) {
                                     Instantiate(_inviteUserToGuildVMPrefab, list).SetUserData(player);
                                 }});
    }
    // A server that fails has said nothing of names.
    const auto reason = Loca::Get(LocaTable::Guild, page ? "inviteuser_error_invalid" : "inviteuser_error");
    if (TakesPart()) SayAbove(*_inputUserSearch, reason);
    OnClickDeleteSearch();
}

}  // namespace game
