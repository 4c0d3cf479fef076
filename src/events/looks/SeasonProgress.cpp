#include "events/looks/SeasonProgress.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"

namespace game {

namespace {

bool IsCounted(const std::string& statistic) {
    return GetService<StatisticService>().HasReached(statistic, 1);
}

void Count(const std::string& statistic) { GetService<StatisticService>().SetStatistic(statistic, 1); }

}  // namespace

bool SeasonProgress::IsBought(const SkinElementTemplate& element) const {
    return IsCounted(_season->BoughtStatistic(element));
}

void SeasonProgress::SetBought(const SkinElementTemplate& element) {
    Count(_season->BoughtStatistic(element));
}

bool SeasonProgress::HasAll() const {
    return std::ranges::all_of(_season->ElementConfig, [&](auto& element) { return IsBought(element); });
}

bool SeasonProgress::IsFinished() const { return IsCounted(_season->FinishedStatistic()); }

void SeasonProgress::Finish() { Count(_season->FinishedStatistic()); }

bool SeasonProgress::IsUnveiled(const BeautifyObjectData& landmark) const {
    return IsCounted(_season->SkinOf(landmark).ShownStatistic(landmark.Name()));
}

Shared<const BeautifyObjectData> SeasonProgress::NextToUnveil() const {
    for (auto& element : _season->ElementConfig)
        if (IsBought(element) && !IsUnveiled(*element.BeautifyObject)) return element.BeautifyObject;
    return IsFinished() && !IsUnveiled(*_season->FinalReward) ? _season->FinalReward : nullptr;
}

void SeasonProgress::SetUnveiled(const BeautifyObjectData& landmark) {
    Count(_season->SkinOf(landmark).ShownStatistic(landmark.Name()));
    if (HasAll() && !NextToUnveil()) Finish();
}

}  // namespace game
