#include "guilds/windows/GuildMemberViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildWindow.h"
#include "guilds/windows/PlayerCard.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(GuildMemberViewModel);

void GuildMemberViewModel::Created() {
    _dropdownRole->SetOptions({Loca::Get(LocaTable::Guild, "owner"), Loca::Get(LocaTable::Guild, "moderator"),
                               Loca::Get(LocaTable::Guild, "member")});
    _dropdownRole->OnChosen.Add(this, &GuildMemberViewModel::OnChangeRole);
    _buttonKick->OnClicked.Add(this, &GuildMemberViewModel::OnClickKick);
    _buttonLeaveGuild->OnClicked.Add(this, &GuildMemberViewModel::OnClickLeave);
}

void GuildMemberViewModel::SetGuildMember(const Shared<GuildMember>& member) {
    _guildMember = member;
    Refresh();
}

void GuildMemberViewModel::Refresh() {
    const auto& guilds = GetService<GuildService>();
    const bool isOwn = _guildMember == guilds.OwnUser();
    const bool rules = guilds.MayDecide(MemberRole::OWNER) && !isOwn;
    _dropdownRole->SetActive(rules);
    _dropdownRole->SetChosen(static_cast<int>(_guildMember->Role));
    _buttonKick->SetActive(rules);
    _buttonLeaveGuild->SetActive(isOwn);
    Need<PlayerCard>().Show(_guildMember->UserMetaData);
}

std::string GuildMemberViewModel::UserName() const {
    return _guildMember->UserMetaData ? _guildMember->UserMetaData->UserName : "";
}

void GuildMemberViewModel::OnChangeRole(int chosen) {
    const auto role = static_cast<MemberRole>(chosen);
    if (role == _guildMember->Role)
        return SayAbove(*_dropdownRole, Loca::Get(LocaTable::Guild, "memberguild_error_samerole"));
    if (role == MemberRole::OWNER) return AskToHandOver();
    GetService<GuildService>().SetMemberRole(_guildMember->UserId, role);
}

// The questions outlive this row, which goes as soon as anything changes among the members.

void GuildMemberViewModel::AskToHandOver() {
    auto& guilds = GetService<GuildService>();
    auto handOver = [&guilds, row = Ref(this), member = _guildMember->UserId](BasePopup& popup) {
        if (row) popup.OnClose.Remove(row.Get(), &GuildMemberViewModel::Refresh);
        guilds.SetMemberRole(member, MemberRole::OWNER);
        popup.Close();
    };
    auto& question = Object().GetInParents<GuildWindow>()->Ask<PopupStandard>(
        {.TextTitle = Loca::Get(LocaTable::Guild, "title_changeowner"),
         .TextDescription =
             Loca::Filled(Loca::Get(LocaTable::Guild, "desc_changeowner"), "$user$", UserName()),
         .TextButton = Loca::Get(LocaTable::Guild, "btn_changerole"),
         .OnButtonClicked = {&guilds, handOver}});
    question.OnClose.Add(this, &GuildMemberViewModel::Refresh);  // the role is still what it was
}

void GuildMemberViewModel::OnClickKick() {
    auto& guilds = GetService<GuildService>();
    auto kick = [&guilds, member = _guildMember->UserId](BasePopup& popup) {
        guilds.KickMemberFromGuild(member);
        popup.Close();
    };
    Object().GetInParents<GuildWindow>()->Ask<PopupStandard>(
        {.TextTitle = Loca::Filled(Loca::Get(LocaTable::Guild, "title_kick"), "$user$", UserName()),
         .TextDescription = Loca::Filled(Loca::Get(LocaTable::Guild, "desc_kick"), "$user$", UserName()),
         .TextButton = Loca::Get(LocaTable::Guild, "btn_kick"),
         .OnButtonClicked = {&guilds, kick}});
}

void GuildMemberViewModel::OnClickLeave() { AskToLeave(*Object().GetInParents<GuildWindow>()); }

/// The window closes by itself once the player has no guild any more.
void GuildMemberViewModel::AskToLeave(GuildWindow& window) {
    auto& guilds = GetService<GuildService>();
    auto isLast = [&guilds] {
        return guilds.UserInGuild() && guilds.OwnGuildMetadata()->Members.size() == 1;
    };
    const bool wasLast = isLast();
    auto leave = [&guilds, &window, isLast, wasLast](BasePopup& popup) {
        popup.Close();
        if (isLast() && !wasLast) return AskToLeave(window);  // now the guild would end
        guilds.LeaveGuild();
    };
    const char* text = wasLast ? "desc_leaveguild_last" : "desc_leaveguild";
    window.Ask<PopupStandard>({.TextTitle = Loca::Get(LocaTable::Guild, "title_leaveguild"),
                               .TextDescription = Loca::Get(LocaTable::Guild, text),
                               .TextButton = Loca::Get(LocaTable::Popup, "btn_ok"),
                               .OnButtonClicked = {&window, leave}});
}

}  // namespace game
