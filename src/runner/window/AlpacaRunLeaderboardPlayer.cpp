#include "runner/window/AlpacaRunLeaderboardPlayer.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "players/avatars/UserAvatarComponent.h"
#include "players/leaderboards/LeaderboardUserData.h"

namespace game {

REGISTER(AlpacaRunLeaderboardPlayer);

void AlpacaRunLeaderboardPlayer::SetPlayerData(const LeaderboardUserData& player) {
    AlpacaRunLeaderboardTopPlayer::SetPlayerData(player);
    _rank->SetText(player.Ranking > 0 ? Loca::Number(player.Ranking)
                                      : Loca::Get(LocaTable::AlpacaRun, "leaderboard_unlisted"));
}

}  // namespace game
