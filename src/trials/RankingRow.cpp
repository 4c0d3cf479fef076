#include "trials/RankingRow.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "players/avatars/UserAvatarComponent.h"
#include "players/leaderboards/LeaderboardUserData.h"

namespace game {

REGISTER(RankingRow);

void RankingRow::Show(const LeaderboardUserData& player) {
    _place->SetText(std::to_string(player.Ranking));
    _playerName->SetText(player.UserData ? player.UserData->UserName : "?");
    _score->SetText(Loca::Number(player.Score));
    _avatar->SetUserData(player.UserData);
}

}  // namespace game
