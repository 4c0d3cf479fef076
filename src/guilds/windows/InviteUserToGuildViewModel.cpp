#include "guilds/windows/InviteUserToGuildViewModel.h"

#include "engine/describe/Register.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildTexts.h"
#include "guilds/windows/GuildWindow.h"
#include "guilds/windows/PlayerCard.h"
#include "guilds/windows/PopupSendMessage.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(InviteUserToGuildViewModel);

void InviteUserToGuildViewModel::Created() {
    _buttonInvite->OnClicked.Add(this, &InviteUserToGuildViewModel::OnClickInvite);
}

void InviteUserToGuildViewModel::SetUserData(const UserData& player) {
    _userData = player;
    Need<PlayerCard>().Show(player);
}

void InviteUserToGuildViewModel::OnClickInvite() {
    Object().GetInParents<GuildWindow>()->Ask<PopupSendMessage>(
        {.UserData = _userData,
         .OnMessageSendClicked = {this, [this](const std::string& text) { StartRoutine(Invite(text)); }}});
}

Routine InviteUserToGuildViewModel::Invite(std::string text) {
    auto invitation = GetService<GuildService>().InviteToGuild(_userData.UserId, text);
    if (!invitation) co_return;
    co_await invitation;
    if (!invitation->Succeeded()) SayAbove(*_buttonInvite, WhyNotInvitedText(invitation->StatusCode()));
}

}  // namespace game
