#pragma once

#include "ui/widgets/TabPage.h"

namespace game {

/// Who is ahead, and where the player stands.
class AlpacaRunTabLeaderboard : public TabPage {
 public:
    void Created() override;

 private:
    BOOST_DESCRIBE_CLASS(AlpacaRunTabLeaderboard, (TabPage), (), (), ())
};

}  // namespace game
