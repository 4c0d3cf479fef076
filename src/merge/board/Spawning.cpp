// Sources: what a tap on one gives and costs, and what ends its waits.

#include "core/analytics/TrackEvent.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/MergeSequence.h"
#include "merge/board/SpawnChoice.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/energy/PopupRefillEnergy.h"
#include "ui/popup/PopupService.h"
#include "ui/ScreenClaim.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

bool MergeGridService::TrySpawnMergeObject(Shared<SourceMergeObject> source) {
    if (!FinishMerge(*source) || source->State != MergeObjectState::Free) return false;
    const Vector2Int from = *source->GridPosition();
    auto& inventory = GetService<InventoryService>();
    const int cost = IsEndlessEnergyActive() ? 0 : source->Source().MergeEnergyCosts;
    if (source->IsResting())
        return Refuse(from, Loca::Get(LocaTable::MergeGrid, "source_in_cooldown")), false;
    if (inventory.GetInventoryItemStackableAmount("Energy") < cost) {
        GetService<PopupService>().OpenPopup<PopupRefillEnergy>();  // and says why
        return false;
    }
    if (!source->IsOpen()) return false;

    // First the place, so that a full board costs nothing.
    auto cell = _grid.GetClosestFreeCell(from);
    if (!cell) return Refuse(from, Loca::Get(LocaTable::MergeGrid, "no_free_space")), false;
    auto kind = ChooseSpawn(source->Source());
    if (!kind) return false;

    auto object = NewMergeObject(kind);
    PutOnBoard(object, *cell);
    FlyIn(object, GetCellWorldPosition(from));
    if (!source->UseCharge()) TakeOff(*source);
    if (cost > 0) inventory.DecreaseInventoryItemStackable("Energy", cost);
    if (object->IsPlain())
        GetService<StatisticService>().IncreaseStatistic(
            "Spawn_MergeObject_" + NameOf(kind->Type) + "_" + std::to_string(kind->Level), 1);
    GetService<SoundService>().PlaySound("Effects", "bubble_effect_04");
    OnSpawnedObjectFromSource.Raise(*object);
    OnMergeGridUpdated.Raise();
    return true;
}

void MergeGridService::Refuse(Vector2Int cell, const std::string& reason) {
    const Vector3 above = GetCellWorldPosition(cell) + Vector3{0, 1};
    if (_refusal) _refusal->End();  // or quick fingers would pile them up
    _refusal = GetService<EffectService>().StartCanvasEffect<SimpleTextEffect>(
        "SimpleTextEffect", {.Text = reason, .StartPosition = above, .Duration = 1});
    GetService<SoundService>().PlaySound("Effects", "Board_Refuse");
}

/// The object is seen from when its icon has landed. One that a finger has carried into its cell is there.
void MergeGridService::FlyIn(const Shared<BaseMergeObject>& object, Vector3 from) {
    Ref<GridObjectViewModel> view = object->View();
    if (!view) return;  // somebody who heard of the discovery has taken it
    if (CellAt(from) == object->GridPosition()) return view->LandFrom(from);
    const Vector3 target = view->Position(), up{0, 1};
    // What opens by itself, such as the offer of more energy, waits until the player has seen this.
    auto land = [view, screen = ScreenClaim(this, {.HoldsPopups = true})] {
        GetService<EffectService>().StartWorldEffect("Effect_GoldExplode",
                                                     {.StartPosition = view->Position(), .Duration = 1});
        view->SetActive(true);
    };
    auto& flight = GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
        "FlyingIconEffect_V2", {.StartPosition = from,
                                .TargetPosition = target,
                                .InControlPoint = from + up,
                                .OutControlPoint = target + up,
                                .Duration = 0.5,
                                .Sprite = object->Template->Sprite,
                                .OnEffectFinished = {view.Get(), land}});
    view->ArriveWith(flight);
}

bool MergeGridService::TrySkipCooldown(Shared<SourceMergeObject> source) {
    if (!FinishMerge(*source)) return false;
    const bool opens = bool(source->OpenCooldown());
    const Shared<Process> wait = opens ? source->OpenCooldown() : source->SpawnCooldown();
    const Price price = opens ? source->GetOpenSkipPrice() : source->GetCooldownSkipPrice();
    auto& shop = GetService<TarrowinMergeShopService>();
    if (!wait || !shop.CanPay(price)) return false;
    GetService<ProcessService>().EndProcessInAdvance(wait);
    shop.Pay(price);
    const std::string name = opens ? "skip_source_open" : "skip_source_cd";
    for (auto& counted : {name, name + "_" + source->TemplateId}) {
        GetService<StatisticService>().IncreaseStatistic(counted, 1);
        TrackEvent(counted);
    }
    CelebrateReady(*source);
    return true;
}

void MergeGridService::ReduceCooldown(Shared<SourceMergeObject> source) {
    if (!FinishMerge(*source)) return;
    const Shared<Process> wait = source->SpawnCooldown() ? source->SpawnCooldown() : source->OpenCooldown();
    if (!wait) return;
    wait->EndTime = wait->EndTime - TimeSpan::FromMinutes(15);
    const TimeSpan left = wait->EndTime - App::Clock().UtcNow();
    // At once, or whoever skips the rest now pays for these minutes, too.
    if (left > TimeSpan()) return wait->Data.OnProcessUpdated(left);
    GetService<ProcessService>().EndProcessInAdvance(wait);
    CelebrateReady(*source);
}

void MergeGridService::CelebrateReady(const SourceMergeObject& source) {
    const Vector3 place = GetCellWorldPosition(*source.GridPosition()) + Vector3{0, 0.1f};
    GetService<EffectService>().StartWorldEffect("FireworkEffect", {.StartPosition = place, .Duration = 0.6});
}

bool MergeGridService::IsEndlessEnergyActive() const { return EndlessEnergy() >= App::Clock().UtcNow(); }

/// Bought minutes begin to run at once, after those that still do.
void MergeGridService::CheckForEndlessEnergy() {
    auto& inventory = GetService<InventoryService>();
    int minutes = inventory.GetInventoryItemStackableAmount(_endlessEnergyInventoryItemIdentifier);
    if (minutes <= 0) return;
    LimitEndlessEnergy();
    DateTime from = IsEndlessEnergyActive() ? EndlessEnergy() : App::Clock().UtcNow();
    _save.EndlessEnergyDate = from + TimeSpan::FromMinutes(minutes);
    _save.EndlessEnergySeen = App::Clock().UtcNow();
    inventory.DecreaseInventoryItemStackable(_endlessEnergyInventoryItemIdentifier, minutes);
}

/// Its end goes back along with the clock, or it would last until the clock has caught up.
void MergeGridService::LimitEndlessEnergy() {
    if (!IsEndlessEnergyActive()) return;
    const DateTime now = App::Clock().UtcNow(), seen = std::exchange(_save.EndlessEnergySeen, now);
    if (now < seen) _save.EndlessEnergyDate = _save.EndlessEnergyDate - (seen - now);
}

}  // namespace game
