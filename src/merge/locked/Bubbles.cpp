#include "merge/locked/Bubbles.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "merge/locked/CelebrateFreed.h"
#include "ui/effects/EffectService.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(Bubbles);

constexpr std::int32_t LifeSeconds = 60;

Price Bubbles::BurstBubblePrice(const MergeObjectTemplate& kind) {
    return {.ItemIdentifier = "Diamond", .ItemAmount = kind.ShopPriceAmount * 3 / 2};
}

void Bubbles::BeginLife(const Shared<BaseMergeObject>& object) {
    std::erase_if(_bubbles, [](auto& bubble) { return !bubble.Object->GridPosition(); });
    auto life = GetService<ProcessService>().CreateProcess(
        {.OnProcessEnded = {this, [this, object] { DisposeBubble(object); }}}, LifeSeconds);
    _bubbles.push_back({object, life, {}});
}

void Bubbles::PauseLife(const BaseMergeObject& object, bool paused) {
    const DateTime now = App::Clock().UtcNow();
    for (auto& [trapped, life, left] : _bubbles) {
        if (trapped.Get() != &object || std::exchange(life->Paused, paused) == paused) continue;
        if (paused) {
            left = life->EndTime - now;
        } else {
            life->EndTime = now + left;
        }
    }
}

bool Bubbles::BurstBubbleObject(Shared<BaseMergeObject> object, bool pay) {
    auto& board = GetService<MergeGridService>();
    if (!board.FinishMerge(*object) || object->State != MergeObjectState::BubbleTrapped) return false;
    const Shared<const MergeObjectTemplate> kind = object->Template;
    const Price price = BurstBubblePrice(*kind);
    if (pay && !GetService<TarrowinMergeShopService>().Pay(price)) {
        GameManager::Instance->OpenShopPopup("DiamondBundles");
        StartRoutine(AwaitDiamonds(object));
        return false;
    }
    auto freed = board.Become(object, kind);
    if (pay) TrackEvent("bubble_" + kind->Identifier() + "_" + std::to_string(price.ItemAmount));
    CelebrateFreed(*freed);
    for (auto& counted : {std::string("burst_bubble"), "burst_bubble_" + kind->Identifier()})
        GetService<StatisticService>().IncreaseStatistic(counted, 1);
    board.Select(freed);
    board.OnMergeGridUpdated.Raise();
    return true;
}

/// Whoever buys the missing ones still finds what they are for.
Routine Bubbles::AwaitDiamonds(Shared<BaseMergeObject> object) {
    PauseLife(*object, true);
    co_await Until{[] { return !GetService<PopupService>().IsAnyPopupOpen(); }};
    PauseLife(*object, false);
}

void Bubbles::DisposeBubble(Shared<BaseMergeObject> object) {
    auto& board = GetService<MergeGridService>();
    if (!board.FinishMerge(*object) || object->State != MergeObjectState::BubbleTrapped) return;
    if (board.MergeGridActive()) {
        const Vector3 place = MergeGridService::GetCellWorldPosition(*object->GridPosition());
        GetService<EffectService>().StartWorldEffect("Effect_GoldExplode",
                                                     {.StartPosition = place, .Duration = 1});
        GetService<SoundService>().PlaySound("Effects", "Bubble_Pop");
    }
    if (!board.BubbleDisposeObject()) return board.DisposeGridObject(object);
    board.Become(object, board.BubbleDisposeObject());
    board.OnMergeGridUpdated.Raise();
}

}  // namespace game
