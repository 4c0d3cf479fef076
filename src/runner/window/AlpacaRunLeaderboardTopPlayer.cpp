#include "runner/window/AlpacaRunLeaderboardTopPlayer.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "players/avatars/UserAvatarComponent.h"
#include "players/leaderboards/LeaderboardUserData.h"

namespace game {

REGISTER(AlpacaRunLeaderboardTopPlayer);

void AlpacaRunLeaderboardTopPlayer::SetPlayerData(const LeaderboardUserData& player) {
    _playerName->SetText(player.UserData ? player.UserData->UserName : "");
    _playerScore->SetText(Loca::Number(player.Score));
    _playerAvatar->SetUserData(player.UserData);
    _playerAvatar->SetActive(true);
}

}  // namespace game
