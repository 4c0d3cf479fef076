#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "runner/event/EventAlpacaRun.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

std::int32_t EventAlpacaRun::HeldAttempts() {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(AttemptsItemId);
}

// Buying one

Price EventAlpacaRun::GetCurrentAttemptPrice() const {
    const auto last = static_cast<std::int32_t>(AttemptPrices.size()) - 1;
    return {AttemptPriceInventoryItemIdentifier,
            AttemptPrices[std::clamp(EventData().CurrentAttemptPriceId, 0, last)]};
}

bool EventAlpacaRun::TryPurchaseAttempt() {
    const Price price = GetCurrentAttemptPrice();
    if (!IsRunning() || !GetService<TarrowinMergeShopService>().Pay(price)) return false;
    CreditEventItem(AttemptsItemId, 1);
    EventData().CurrentAttemptPriceId = AddSaturated(EventData().CurrentAttemptPriceId, 1);
    TrackEvent("AlpacaRun_Bought_Attempt_" + std::to_string(price.ItemAmount));
    return true;
}

// Waiting for one

void EventAlpacaRun::Refill(TimeSpan next) {
    if (!_refill && HeldAttempts() < MaxAttempts) StartAttemptProcess(next);
}

void EventAlpacaRun::StartAttemptProcess(TimeSpan duration) {
    _refill = GetService<ProcessService>().CreateProcess(
        {.OnProcessEnded = {&DuringEvent(), [this] { AttemptProcessEnded(); }}},
        static_cast<std::int32_t>(duration.TotalSeconds()));
}

void EventAlpacaRun::AttemptProcessEnded() {
    _refill = nullptr;
    if (HeldAttempts() < MaxAttempts) CreditEventItem(AttemptsItemId, 1);
    Refill(RefillTime);
}

TimeSpan EventAlpacaRun::NextAttempt() const {
    return _refill ? std::max(TimeSpan(), _refill->EndTime - App::Clock().UtcNow()) : TimeSpan();
}

/// Brings all attempts of the time away, whether the game was closed or in the background, and goes on with
/// the rest of the timer that was saved when the player left. Both the start and `OnTimePassed` may call it
/// for the same time away.
void EventAlpacaRun::CatchUpAttempts() {
    auto& processes = GetService<ProcessService>();
    const bool wasAway = std::exchange(_creditedLogout, processes.LastLogout()) != processes.LastLogout();
    if (!wasAway) return Refill(RefillTime);

    if (_refill) _refill->Data = {};  // it ends without a word
    _refill = nullptr;
    const TimeSpan saved = TimeSpan::FromSeconds(EventData().RemainingAttemptProcessTime);
    const TimeSpan rest = saved > TimeSpan() ? std::min(saved, RefillTime) : RefillTime;
    TimeSpan next = rest - processes.TimeAway();
    for (; next <= TimeSpan() && HeldAttempts() < MaxAttempts; next = next + RefillTime)
        CreditEventItem(AttemptsItemId, 1);
    Refill(next);
}

}  // namespace game
