#include "merge/spawners/RandomMergeBubbleSpawnService.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"

namespace game {

REGISTER(RandomMergeBubbleSpawnService);

namespace {

constexpr const char *Counter = "RandomMergeBubbleCounter", *First = "FirstRandomBubble";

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
    const std::string line = boost::to_lower_copy(NameOf(GetRandom(_bubbleObjectType)));
    auto& board = GetService<MergeGridService>();
    auto kind = board.Lines().GetMergeObjectTemplate(line + "_" + std::to_string(level));
    return kind && board.SpawnMergeObject(kind, MergeObjectState::BubbleTrapped);
}

}  // namespace game
