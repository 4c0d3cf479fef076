#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "players/leaderboards/LeaderboardUserData.h"

namespace engine {
class Button;
}

namespace game {

class RankingRow;

/// Lists all who have points on a leaderboard, again and again; a button earns some.
class ShowsRanking : public Component {
 public:
    void Created() override;

 private:
    void Begin();
    Routine LookOften();
    void Show(const std::vector<LeaderboardUserData>& players);

    std::string _leaderboard;
    std::int32_t _points = 10;
    Ref<Button> _earn;
    Ref<SceneObject> _list;
    Template<RankingRow> _row;
    BOOST_DESCRIBE_CLASS(ShowsRanking, (Component), (), (), (_leaderboard, _points, _earn, _list, _row))

    std::vector<Ref<RankingRow>> _rows;
};

}  // namespace game
