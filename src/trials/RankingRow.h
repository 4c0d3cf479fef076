#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

struct LeaderboardUserData;
class UserAvatarComponent;

/// A player in the list of a test scene.
class RankingRow : public Component {
 public:
    void Show(const LeaderboardUserData& player);

 private:
    Ref<Text> _place, _playerName, _score;
    Ref<UserAvatarComponent> _avatar;
    BOOST_DESCRIBE_CLASS(RankingRow, (Component), (), (), (_place, _playerName, _score, _avatar))
};

}  // namespace game
