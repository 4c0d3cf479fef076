#include "merge/spawners/RandomMergeBubbleSpawnService.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"

namespace game {

REGISTER(RandomMergeBubbleSpawnService);

namespace {

constexpr const char *Counter = "RandomMergeBubbleCounter", *First = "FirstRandomBubble";

/// None where the line ends before that level.
Shared<const MergeObjectTemplate> KindOf(ItemType line, int level) {
    return App::Content().TryGet<MergeObjectTemplate>(boost::to_lower_copy(NameOf(line)) + "_" +
                                                      std::to_string(level));
}

}  // namespace

bool RandomMergeBubbleSpawnService::IsRandomBubbleType(ItemType type) const {
    return Contains(_bubbleObjectType, type);
}

void RandomMergeBubbleSpawnService::AllRegistered() {
    GetService<MergeGridService>().OnMergedObjects.Add(this, &RandomMergeBubbleSpawnService::CountMerge);
}

void RandomMergeBubbleSpawnService::CountMerge() {
    if (!IsUnlocked()) return;
    auto& statistics = GetService<StatisticService>();
    statistics.IncreaseStatistic(Counter, 1);
    const std::int32_t merges = statistics.GetStatisticAmount(Counter);
    if (merges < _minimumSpawnBubbleMergeAmount) return;
    const bool mayWait = merges < _maximumSpawnBubbleMergeAmount;
    if (mayWait && App::Random().Between(0.0f, 100.0f) < 10) return;
    if (!SpawnBubble()) return;
    statistics.SetStatistic(Counter, 0);
    if (!statistics.Statistics().Contains(First)) statistics.SetStatistic(First, 1);
}

bool RandomMergeBubbleSpawnService::SpawnBubble() {
    if (_bubbleObjectType.empty()) return false;
    const bool isFirst = !GetService<StatisticService>().Statistics().Contains(First);
    const int level = isFirst ? _firstSpawnBubbleLevel : App::Random().Between(1, _maximumObjectLevel + 1);
    auto kind = KindOf(GetRandom(_bubbleObjectType), level);
    return kind && GetService<MergeGridService>().SpawnMergeObject(kind, MergeObjectState::BubbleTrapped);
}

/// The others only come after the first one.
void RandomMergeBubbleSpawnService::CheckContent() const {
    auto canBeFirst = [this](ItemType line) { return bool(KindOf(line, _firstSpawnBubbleLevel)); };
    if (!_bubbleObjectType.empty() && std::ranges::none_of(_bubbleObjectType, canBeFirst))
        throw std::runtime_error("firstSpawnBubbleLevel: nothing of these lines has it");
}

}  // namespace game
