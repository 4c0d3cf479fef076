// Where new things on the board come from.

#include "core/inventory/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "merge/board/BoardRestorer.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/objects/SpawnChoice.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupRefillEnergy.h"
#include "ui/sound/SoundService.h"

namespace game {

bool MergeGridService::SpawnMergeObject(const Shared<const MergeObjectTemplate>& kind,
                                        MergeObjectState state) {
    auto free = _grid.FreeCells();
    if (free.empty()) return false;
    SpawnMergeObjectAt(kind, state, free[App::Random().Index(free.size())]);
    return true;
}

void MergeGridService::SpawnMergeObjectAt(const Shared<const MergeObjectTemplate>& kind,
                                          MergeObjectState state, Vector2Int cell) {
    PutOnBoard(NewMergeObject(kind, state), cell);
    OnMergeGridUpdated.RaiseGuarded();
}

bool MergeGridService::TrySpawnMergeObject(Shared<SourceMergeObject> source) {
    FinishMerge(*source);
    if (!source->GridPosition()) return false;
    auto& inventory = GetService<InventoryService>();
    const int cost = IsEndlessEnergyActive() ? 0 : source->Source().MergeEnergyCosts;
    const bool hasEnergy = inventory.GetInventoryItemStackableAmount("Energy") >= cost;
    if (source->IsResting()) return Refuse(*source, "source_in_cooldown");
    if (!hasEnergy) {
        GetService<PopupService>().OpenPopup<PopupRefillEnergy>();
        return Refuse(*source, "no_energy");
    }
    if (!source->IsOpen()) return false;

    // First the place, so that a full board costs nothing.
    const Vector2Int from = *source->GridPosition();
    auto cell = _grid.GetClosestFreeCell(from);
    if (!cell) return Refuse(*source, "no_free_space");
    auto kind = ChooseSpawn(source->Source());
    if (!kind) return false;

    if (cost > 0) inventory.DecreaseInventoryItemStackable("Energy", cost);
    auto object = NewMergeObject(kind);
    PutOnBoard(object, *cell);
    if (!source->UseCharge()) DisposeGridObject(from, false);
    FlyIn(object, from);
    if (object->IsPlain()) {
        SetSeen(*kind);
        GetService<StatisticService>().IncreaseStatistic(
            "Spawn_MergeObject_" + NameOf(kind->Type) + "_" + std::to_string(kind->Level), 1);
    }
    GetService<SoundService>().PlaySound("Effects", "bubble_effect_04");
    OnSpawnedObjectFromSource.RaiseGuarded(*object);
    OnMergeGridUpdated.RaiseGuarded();
    return true;
}

/// Tells the player why the source gives nothing.
bool MergeGridService::Refuse(const SourceMergeObject& source, const std::string& reason) {
    Vector3 above = GetCellWorldPosition(*source.GridPosition()) + Vector3{0, 1};
    GetService<EffectService>().StartCanvasEffect<SimpleTextEffect>(
        "SimpleTextEffect",
        {.Text = Loca::Get(LocaTable::MergeGrid, reason), .StartPosition = above, .Duration = 1});
    return false;
}

/// The object is seen from when its icon has landed.
void MergeGridService::FlyIn(const Shared<BaseMergeObject>& object, Vector2Int from) {
    Ref<GridObjectViewModel> view = object->View();
    view->SetActive(false);
    const Vector3 start = GetCellWorldPosition(from), target = view->Position(), up{0, 1};
    GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
        "FlyingIconEffect_V2",
        {.StartPosition = start,
         .TargetPosition = target,
         .InControlPoint = start + up,
         .OutControlPoint = target + up,
         .Duration = 0.5,
         .Sprite = object->Template->Sprite,
         .OnEffectFinished = {view.Get(), [view] {
                                  GetService<EffectService>().StartWorldEffect(
                                      "Effect_GoldExplode",
                                      {.StartPosition = view->Position(), .Duration = 1});
                                  view->SetActive(true);
                              }}});
}

}  // namespace game
