// What the player has met so far, and what follows from it.

#include <algorithm>
#include <boost/algorithm/string/predicate.hpp>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

bool MergeGridService::IsSeen(const MergeObjectTemplate& kind) const {
    return GetService<StatisticService>().GetStatisticAmount(kind.Identifier() + "_seen") > 0;
}

void MergeGridService::SetSeen(const MergeObjectTemplate& kind) {
    if (!IsSeen(kind)) GetService<StatisticService>().SetStatistic(kind.Identifier() + "_seen", 1);
}

std::string MergeGridService::DiscoveryOf(const MergeObjectTemplate& kind) const {
    return NameOf(_currentMergeGrid->Theme) + "_" + NameOf(kind.Type) + "_lvl_" + std::to_string(kind.Level);
}

void MergeGridService::RememberDiscovery(const BaseMergeObject& object) {
    if (object.State != MergeObjectState::Free) return;
    SetSeen(*object.Template);
    auto& statistics = GetService<StatisticService>();
    const std::string line = NameOf(_currentMergeGrid->Theme) + "_" + NameOf(object.Template->Type);
    bool isNew = false;
    for (auto& name : {line, DiscoveryOf(*object.Template)}) {
        if (statistics.Statistics().Contains(name)) continue;
        statistics.SetStatistic(name, 1);
        isNew = true;
    }
    // Whether adverts free a locked thing is up to the sources that the player has had.
    if (!isNew || object.IsPlain()) return;
    for (auto& locked : _grid.All<BaseMergeObject>()) {
        if (locked->State == MergeObjectState::PayBlocked) locked->OnGridObjectUpdated.Raise();
    }
}

bool MergeGridService::HasHad(const SourceMergeObjectTemplate& source) const {
    return GetService<StatisticService>().Statistics().Contains(DiscoveryOf(source));
}

bool MergeGridService::HasSource(const MergeObjectTemplate& kind) const {
    auto& sources = _lines.Sources();
    return std::any_of(sources.begin(), sources.end(), [&](auto& source) {
        return source->Type == kind.Type && !source->ExcludeCoinQuest && HasHad(*source);
    });
}

bool MergeGridService::HasSourceForMergeObject(ItemType type, bool excludeNonCoinQuest) const {
    auto& sources = _lines.Sources();
    return std::any_of(sources.begin(), sources.end(), [&](auto& source) {
        return source->Gives(type) && !(excludeNonCoinQuest && source->ExcludeCoinQuest) && HasHad(*source);
    });
}

bool MergeGridService::MayWatchVideoForMergeObject(const MergeObjectTemplate& kind) const {
    return boost::icontains(kind.Identifier(), "source") || HasSourceForMergeObject(kind.Type, true);
}

}  // namespace game
