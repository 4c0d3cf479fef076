#pragma once

#include <string>

#include "app/rating/ReviewClient.h"
#include "core/items/CountedItem.h"
#include "core/legal/PublisherAddresses.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "engine/scene/Template.h"

namespace game {

class BasePopup;

/// Asks players who enjoy the game to rate it: once they have come far enough, and from the next start of the
/// game on whenever they have done so much more, until they have. Then they get a reward, once, whatever the
/// rating.
///
/// First comes the popup that `preStorePopup` names, and that leads on to the store's own review. Without one
/// the review comes at once, as for a button that calls `StartReview`.
class AppRatingService : public InitializableService, public UnlockAble {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }
    void CheckContent() const;
    void AllRegistered() override;
    void AllInitialized() override;
    void Unlock() override;

    /// The store's review, if it has one for the player now.
    void StartReview();
    /// To where a good rating helps: the store's own review, or else its page of the game.
    void ShowStore();
    /// To where a bad one helps.
    void SendToSupport();
    const BeautifyItem& RatingReward() const { return _ratingReward; }
    /// Lets it fly to its counter from a place of the canvas. False when the player has had it.
    bool CreditRatingReward(Vector3 from);

    ReviewClient Reviews;

 private:
    bool HasRated() const;
    void CountFromHere();
    void StatisticUpdated(std::int32_t count);
    bool RequestTicket();
    void Ask();
    /// When the player has nothing else to look at.
    Routine AskInTurn();

    bool _triggerReviewOnUnlock = true;
    std::string _reTriggerStatistic;
    std::int32_t _reTriggerRatingInterval = 0;
    std::string _gameStoreUrl;
    Shared<const PublisherAddresses> _addresses;
    BeautifyItem _ratingReward;
    OrNone<Template<BasePopup>> _preStorePopup;
    BOOST_DESCRIBE_CLASS(AppRatingService, (InitializableService, UnlockAble), (), (),
                         (_triggerReviewOnUnlock, _reTriggerStatistic, _reTriggerRatingInterval,
                          _gameStoreUrl, _addresses, _ratingReward, _preStorePopup))

    bool _justUnlocked = false;  // in this game; it asks again from the next one on
    RoutineHandle _asking;       // until the popup has closed
};

}  // namespace game
