#include "app/rating/AppRatingService.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/Browser.h"
#include "engine/describe/Register.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"

namespace game {

REGISTER(AppRatingService);

namespace {

constexpr const char* StartCount = "rating_retrigger_start_amount";
constexpr const char* Rated = "has_rated_app";

}  // namespace

void AppRatingService::CheckContent() const {
    if (_preStorePopup && _ratingReward.IsNothing())
        throw std::runtime_error("needs a ratingReward, which its popup promises");
}

/// Not only once the start is over: a new day in the park is counted before that.
void AppRatingService::AllRegistered() {
    GetService<StatisticService>()
        .OnUpdated(_reTriggerStatistic)
        .Add(this, &AppRatingService::StatisticUpdated);
}

void AppRatingService::AllInitialized() {
    if (IsUnlocked() && !GetService<StatisticService>().Statistics().Contains(StartCount)) CountFromHere();
}

void AppRatingService::Unlock() {
    _justUnlocked = true;
    CountFromHere();
    if (_triggerReviewOnUnlock) Ask();
}

bool AppRatingService::HasRated() const {
    return GetService<StatisticService>().Statistics().Contains(Rated);
}

void AppRatingService::CountFromHere() {
    auto& statistics = GetService<StatisticService>();
    statistics.SetStatistic(StartCount, statistics.GetStatisticAmount(_reTriggerStatistic));
}

void AppRatingService::StatisticUpdated(std::int32_t count) {
    if (!IsUnlocked() || _justUnlocked) return;
    const std::int64_t more =
        std::int64_t{count} - GetService<StatisticService>().GetStatisticAmount(StartCount);
    const bool isTime = _reTriggerRatingInterval == 0 ? more == 0 : more % _reTriggerRatingInterval == 0;
    if (isTime) Ask();
}

bool AppRatingService::RequestTicket() {
    const int error = Reviews.RequestTicket();
    if (error) Log::Warning("[AppRatingService] [error] encountered when requesting review info: ", error);
    return error == 0;
}

void AppRatingService::Ask() {
    if (!HasRated() && !_asking.Running() && RequestTicket()) _asking = StartRoutine(AskInTurn());
}

Routine AppRatingService::AskInTurn() {
    const Turn turn(ByItself::Rating);
    co_await turn.Come();
    Log::Info("[AppRatingService] asks for a rating");
    if (!_preStorePopup) co_return ShowStore();
    Ref<BasePopup> popup = GetService<PopupService>().OpenPopup(_preStorePopup.As<SceneObject>());
    co_await Until{[&] { return !popup; }};
}

void AppRatingService::StartReview() {
    if (RequestTicket()) ShowStore();
}

void AppRatingService::ShowStore() {
    if (!Reviews.HasTicket()) {
        OpenInBrowser(_gameStoreUrl);
    } else if (int error = Reviews.Review()) {
        Log::Warning("[AppRatingService] [error] encountered when launching review flow: ", error);
    } else {
        Log::Info("[AppRatingService] the store has shown its review");
    }
}

void AppRatingService::SendToSupport() { OpenInBrowser(_addresses->Letter()); }

bool AppRatingService::CreditRatingReward(Vector3 from) {
    if (HasRated()) return false;
    GetService<RewardFlights>().CollectBeautifyReward(_ratingReward, from, true);
    GetService<StatisticService>().IncreaseStatistic(Rated, 1);
    return true;
}

}  // namespace game
