#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "engine/scene/Template.h"
#include "players/leaderboards/LeaderboardService.h"
#include "runner/popups/PopupAlpacaRunEventStart.h"

namespace game {

class AlpacaRunLeaderboardReward;

/// The race is over: the player's place, and what it gives. When it closes, that is paid, and the race ends.
/// Without an answer from the server nothing is paid, and the goodbye comes again. Once the next race is
/// open, the last one ends without it, and its prize comes in a popup of this kind, too.
class PopupAlpacaRunEventEnd : public Popup<PopupDataAlpacaRunStart> {
 public:
    /// The prize comes as it goes, or the park would flash up between them.
    PopupManner Manner() const override { return {.ClosedBeforeClip = true}; }

 private:
    void Fill() override;
    bool IsLate() const { return !Data().OwedRace.empty(); }
    const std::string& Leaderboard() const;  // of the race that it is about
    void SayGoodbye();
    void TellLatePrize();
    void AskForRank(std::int32_t points);
    Routine LosePatience();
    void ShowRank(std::int32_t rank, std::int32_t score);
    void ShowError();
    void TakeLeave();

    Ref<Text> _words, _rank, _endText;
    Ref<Button> _endButton;
    Ref<SceneObject> _rankTag, _rewardsContainer, _loadingCircle, _noRewards;
    Template<AlpacaRunLeaderboardReward> _rewardPrefab;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunEventEnd, (BasePopup), (), (),
                         (_words, _rank, _endText, _endButton, _rankTag, _rewardsContainer, _loadingCircle,
                          _noRewards, _rewardPrefab))

    std::vector<EventItem> _ownRewards;
    bool _isSettled = false;
};

}  // namespace game
