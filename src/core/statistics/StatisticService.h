#pragma once

#include <unordered_map>

#include "core/services/Service.h"
#include "core/statistics/DefaultStatisticName.h"
#include "core/statistics/TrackingRequests.h"
#include "engine/base/Map.h"
#include "engine/describe/NameOf.h"

namespace game {

/// Counts what happens in the game, by name: `IncreaseStatistic("merge", 1)`. Quests, unlocks, stories and
/// offers listen to the counts or read them. The names are free, and often end in an identifier. Authors wait
/// for merges ("merge", "merge_Plant"), things that have been on the board ("Grass_SourceFeed_lvl_2"), stages
/// of a park object ("Fountain"), days in the park ("OpenTarrowin"), steps of missions
/// ("calendarMission_1_3"), and what has been seen or solved ("Story_TheDrawer", "Cutscene_Arrival",
/// "PreCoin_CoinQuest_Pre_1").
///
/// A statistic that nobody has raised is absent, which is not the same as 0: some rules ask only whether it
/// is there. Reading makes none.
///
/// It also tells the server of each start of the game and of each purchase.
class StatisticService : public Service {
 public:
    /// The name and the new count, after every change, also one by nothing.
    Signal<const std::string&, std::int32_t> OnStatisticUpdated;
    /// The new count of one statistic, for the many who wait for only one: a merge alone raises three.
    Signal<std::int32_t>& OnUpdated(const std::string& name) { return _onUpdated[name]; }
    /// The counts of the last game are back.
    Signal<> OnStatisticsReady;

    const Map<std::string, std::int32_t>& Statistics() const { return _statistics; }
    /// 0 when it is absent.
    std::int32_t GetStatisticAmount(const std::string& name) const;
    /// Never while the statistic is absent, whatever the amount. Content asks this with a
    /// `StatisticCondition`.
    bool HasReached(const std::string& name, std::int32_t amount) const;

    void IncreaseStatistic(const std::string& name, std::int32_t amount);
    void DecreaseStatistic(const std::string& name, std::int32_t amount);
    void SetStatistic(std::string name, std::int32_t value);
    void IncreaseStatistic(DefaultStatisticName name, std::int32_t amount) {
        IncreaseStatistic(NameOf(name), amount);
    }
    void DecreaseStatistic(DefaultStatisticName name, std::int32_t amount) {
        DecreaseStatistic(NameOf(name), amount);
    }
    void SetStatistic(DefaultStatisticName name, std::int32_t value) { SetStatistic(NameOf(name), value); }

    /// To be called after every purchase in the store.
    void TrackPayment(const TrackingPaymentPostData& payment);

    void AllRegistered() override;

 private:
    void SaveDataReady();
    void OnNetworkInitializeSuccess();
    void Send(Shared<NetworkRequest> request, const std::string& what);

    Map<std::string, std::int32_t> _statistics;
    std::unordered_map<std::string, Signal<std::int32_t>> _onUpdated;

    BOOST_DESCRIBE_CLASS(StatisticService, (Service), (), (), ())
};

}  // namespace game
