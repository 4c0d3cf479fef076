// What a merge may bring besides its result: the same again in a bubble, or something of an event.

#include "core/ITutorial.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "events/core/EventService.h"
#include "merge/board/GetBubbleProbability.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/MergeRewardEventAdditionalSettings.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/effects/EffectService.h"
#include "ui/sound/SoundService.h"

namespace game {

/// False when nothing comes. Otherwise it is heard.
bool MergeGridService::GiveBonus(const BaseMergeObject& result) {
    const MergeObjectTemplate& kind = *result.Template;
    auto cell = _grid.GetClosestFreeCell(*result.GridPosition());
    if (!cell || !MayRiseInBubble(kind)) return false;
    const float chance = GetBubbleProbability(_lines.Find(kind.Type)->MergeLineDifficulty, kind.Level);
    if (App::Random().Between(0.0f, 100.0f) >= chance) return GiveEventObject(*cell);
    PutOnBoard(NewMergeObject(result.Template, MergeObjectState::BubbleTrapped), *cell);
    GetService<StatisticService>().IncreaseStatistic("spawn_bubbletrapped", 1);
    GetService<SoundService>().PlaySound("Effects", "bubble_effect_02");
    return true;
}

bool MergeGridService::MayRiseInBubble(const MergeObjectTemplate& kind) const {
    return GetService<StatisticService>().HasReached(_bubbleUnlockConditionStatisticName,
                                                     _bubbleUnlockConditionStatisticAmount) &&
           kind.Sellable() && !kind.Collectable() && !GetService<ITutorial>().TutorialCurrentlyActive();
}

bool MergeGridService::GiveEventObject(Vector2Int cell) {
    auto& events = GetService<EventService>();
    for (auto& identifier : events.ActiveEvents()) {
        auto* event = events.Events().Find(identifier);
        auto* settings =
            event
                ? dynamic_cast<const MergeRewardEventAdditionalSettings*>((*event)->EventAdditionalSettings())
                : nullptr;
        if (!settings || settings->RewardProbability < static_cast<float>(App::Random().Between(0, 100)))
            continue;
        auto object = NewMergeObject(settings->MergeRewardItem);
        PutOnBoard(object, cell);
        auto& picture = object->View()->Picture();
        picture.SetLocalScale(0.7f);
        Tween(picture).Scale(1.2f, 0.5).Scale(1, 0.5);
        GetService<EffectService>().StartWorldEffect(
            "Effect_GoldExplode", {.StartPosition = GetCellWorldPosition(cell), .Duration = 1});
        GetService<SoundService>().PlaySound("Effects", "bubble_effect_04");
        return true;
    }
    return false;
}

}  // namespace game
