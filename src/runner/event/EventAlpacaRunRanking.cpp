#include <algorithm>

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "players/leaderboards/LeaderboardService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunEventEnd.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

namespace game {

std::int32_t EventAlpacaRun::HeldPoints() {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(ScoreItemId);
}

/// Runs may have ended without a connection, and so may earlier races.
void EventAlpacaRun::CatchUpRanking() {
    if (!GetEventData()) return;
    auto& leaderboards = GetService<LeaderboardService>();
    if (IsRunning() && HeldPoints() > 0)
        leaderboards.SettlePoolUserScore(EventData().CurrentLeaderboardId, HeldPoints(), {});
    const auto open = EventSettings().RunAt(App::Clock().UtcNow());
    for (auto& [race, points] : EventData().OwedPrizes) {
        if (open && race == LeaderboardOf(open->Start)) continue;  // a wrong clock has ended it: it goes on
        leaderboards.SettlePoolUserScore(
            race, points, {this, [this, race = race](const std::optional<LeaderboardUserData>& own) {
                               if (own) TellOwedPrize(race);
                           }});
    }
}

/// The server may have been asked twice, but a prize has one popup, which may wait for others to close.
void EventAlpacaRun::TellOwedPrize(const std::string& race) {
    const auto tell = [=, this] {
        Ref<BasePopup>& popup = _owedPrizePopups[race];
        if (popup || !EventData().OwedPrizes.Contains(race)) return;
        popup =
            GetService<PopupService>().OpenPopup<PopupAlpacaRunEventEnd>({.Event = *this, .OwedRace = race});
    };
    GetService<PopupGate>().Open({this, tell});
}

std::vector<EventItem> EventAlpacaRun::GetLeaderboardRankRewards(std::int32_t rank) const {
    auto found = std::ranges::find_if(LeaderboardRewards, [&](auto& rewards) { return rewards.Has(rank); });
    return found == LeaderboardRewards.end() ? std::vector<EventItem>() : found->Rewards;
}

bool EventAlpacaRun::IsPrizePaid(const std::string& leaderboard) const {
    return Contains(EventData().PaidPrizes, leaderboard);
}

void EventAlpacaRun::ClaimLeaderboardRewards(const std::string& leaderboard,
                                             const std::vector<EventItem>& rewards) {
    if (rewards.empty() || IsPrizePaid(leaderboard)) return;
    EventData().PaidPrizes.push_back(leaderboard);
    AddRewardsToInventory(rewards);
}

void EventAlpacaRun::EndOwing() {
    EventData().OwedPrizes[EventData().CurrentLeaderboardId] = HeldPoints();
    EndEvent();
}

}  // namespace game
