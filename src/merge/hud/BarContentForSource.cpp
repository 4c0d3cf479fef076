#include <algorithm>
#include <cmath>

#include "core/GameManager.h"
#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/util/TimeSpanFormatter.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/BarContent.h"

namespace game {
namespace {

constexpr double SecondsOfAdvert = 15 * 60;

/// "26h5m3s": players count hours, not days, until something is ready. A second that has begun counts, as it
/// does over the source.
std::string TimeLeft(double seconds) {
    const TimeSpan left = TimeSpan::FromSeconds(std::max(std::ceil(seconds), 1.0));
    const int hours = static_cast<int>(left.TotalHours());
    return (hours > 0 ? std::to_string(hours) + UnitOfTime('h') : "") +
           ConvertTimeToZerolessFormat(left, "ms");
}

void Skip(const Shared<SourceMergeObject>& source) {
    const bool isWaiting = source->OpenCooldown() || source->SpawnCooldown();
    if (isWaiting && !GetService<MergeGridService>().TrySkipCooldown(source))
        GameManager::Instance->OpenShopPopup("DiamondBundles");
}

BarContent ForWaiting(const Shared<SourceMergeObject>& source) {
    const bool isOpen = source->IsOpen();
    const double left = isOpen ? source->CurrentSpawnObjectCooldown : source->CurrentOpenCooldown;
    const std::string text =
        Loca::Get(LocaTable::MergeGrid, isOpen ? "cd_source_info" : "cd_open_source_info");
    const std::string now = Loca::Get(LocaTable::MergeGrid, "btn_immediately");
    const std::string sooner = Loca::Get(LocaTable::MergeGrid, "btn_reduce_cooldown");
    return {.Text = Loca::Filled(text, "%time%", TimeLeft(left)),
            .Price = BarOffer{.Label = now,
                              .Price = isOpen ? source->GetCooldownSkipPrice() : source->GetOpenSkipPrice(),
                              .Take = {source.Get(), [source] { Skip(source); }}},
            .Video = AdvertOffer{.Placement = AdPlacement("SourceCooldown"),
                                 .Label = left > SecondsOfAdvert ? sooner : now,
                                 .Reward = MakeShared<ReduceSourceCooldownAdReward>(source)}};
}

BarContent ForClosed(const Shared<SourceMergeObject>& source, bool isHighest) {
    const TimeSpan takes = TimeSpan::FromSeconds(source->Source().OpenCooldown);
    return {.Text = Loca::Get(LocaTable::MergeGrid,
                              isHighest ? "start_open_source_max_info" : "start_open_source_info"),
            .Act = BarOffer{.Label = Loca::Get(LocaTable::MergeGrid, "btn_open"),
                            .Time = GetTimeStringWithoutZero(takes, 2),
                            .Take = {source.Get(), [source] { source->StartOpenCooldown(); }}}};
}

}  // namespace

BarContent BarContentForSource(const Shared<SourceMergeObject>& source) {
    const SourceMergeObjectTemplate& kind = source->Source();
    const bool isHighest = GetService<MergeGridService>().Lines().IsHighestLevel(kind);
    if (!source->IsOpen() && !source->OpenStarted) return ForClosed(source, isHighest);
    if (!source->IsOpen() || source->CurrentSpawnObjectCooldown > 0) return ForWaiting(source);
    if (kind.OpenNeeded || !kind.Mergeable)
        return {.Text = Loca::Get(LocaTable::MergeGrid, "non_mergeable_source_info")};
    return {.Text = Loca::Get(LocaTable::MergeGrid, isHighest ? "highestsource_info" : "source_info")};
}

}  // namespace game
