#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

class UserAvatarComponent;
struct LeaderboardUserData;

/// Somebody on the podium: a face, a name and points. Until somebody stands there it is empty.
class AlpacaRunLeaderboardTopPlayer : public Component {
 public:
    virtual void SetPlayerData(const LeaderboardUserData& player);

 private:
    Ref<Text> _playerName, _playerScore;
    Ref<UserAvatarComponent> _playerAvatar;
    BOOST_DESCRIBE_CLASS(AlpacaRunLeaderboardTopPlayer, (Component), (), (),
                         (_playerName, _playerScore, _playerAvatar))
};

}  // namespace game
