#include "park/visitors/VisitorService.h"

#include <algorithm>
#include <utility>

#include "core/items/CreditItem.h"
#include "core/localization/Loca.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "park/care/GarbageService.h"
#include "park/care/WateringPlantService.h"
#include "park/displays/BeautifyTextEffect.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "park/visitors/VisitorTicketBooth.h"

namespace game {

REGISTER(VisitorService);

namespace {

/// The place where they come in is in sight of whoever looks at the gate.
void FadeIn(const Visitor& visitor) {
    for (auto* part : visitor.Object().AllInChildren<SpriteRenderer>()) {
        part->SetAlpha(0);
        Tween(*part).Alpha(1, 0.8).Calm();
    }
}

}  // namespace

void VisitorService::AllRegistered() {
    auto& save = GetService<SaveService>();
    save.Keep(this, "VisitorServiceSaveData", &VisitorService::_save);
    save.OnSaveDataReady.Add(this, [this] { _pending = std::exchange(_save.VisitorSaveData, {}); });
    save.OnBeforeSave.Add(this, [this](SaveType) { BeforeSave(); });
    GetService<StatisticService>().OnUpdated(_unlockStatisticName).Add(this, [this](std::int32_t) {
        CheckFirstOpened();
    });
    GetService<BeautifyService>().OnBiomeObjectsLoaded.Add(this, &VisitorService::EnterPlace);
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &VisitorService::LeavePlace);
    GetService<WateringPlantService>().OnPlantWatered.Add(this, &VisitorService::WateringOrGarbage);
    GetService<GarbageService>().OnGarbageCleaned.Add(this, &VisitorService::WateringOrGarbage);
}

/// Those who haven't come back yet, since no place has loaded, are not forgotten.
void VisitorService::BeforeSave() {
    _save.VisitorSaveData = _crowd.GetSaveData();
    if (!_crowd.IsInPlace()) _save.VisitorSaveData = _pending;
}

std::int32_t VisitorService::GetVisitorTotalMaximum() const {
    return GetService<BeautifyService>().ActualBeautifyLevelData()->VisitorMaximum;
}

std::string VisitorService::AmountText() const { return Loca::OutOf(GetVisitor(), GetVisitorTotalMaximum()); }

// Places

void VisitorService::EnterPlace() {
    const auto place = GetService<BiomeService>().BiomeType();
    if (std::ranges::count(_allowedBiomesForSpawn, place) == 0) return;
    _crowd.EnterPlace();
    if (!_crowd.IsInPlace()) return;
    if (IsOpen()) ComeBack();
    CheckFirstOpened();
}

void VisitorService::LeavePlace() {
    StopRoutines();
    _crowd.LeavePlace();
    OnVisitor.Raise();
}

/// Those who were there before: who has paid strolls about already, the others have to come in again.
void VisitorService::ComeBack() {
    for (std::int32_t i = 0; i < _save.LastSpawned; ++i) {
        const bool hasPaid = i < _save.LastPaid;
        if (!hasPaid && GetVisitor() >= GetVisitorTotalMaximum()) break;
        VisitorSaveData before;
        const bool isKnown = hasPaid && !_pending.empty();
        if (isKnown) {
            std::swap(_pending[App::Random().Index(_pending.size())], _pending.back());
            before = std::move(_pending.back());
            _pending.pop_back();
        }
        Visitor& visitor =
            _crowd.Add(_visitorPrefabs, *_visitorParent,
                       hasPaid ? VisitorWaypointType::Move : VisitorWaypointType::StartingPoint,
                       isKnown ? &before : nullptr);
        visitor.HasPaid = hasPaid;
        if (!hasPaid) LetIn(visitor);
    }
    _pending.clear();
    OnVisitor.Raise();
}

// Days

bool VisitorService::IsOpen() const {
    return FirstOpened() && _save.LastOpened.Date() == App::Clock().UtcNow().Date();
}

void VisitorService::CheckFirstOpened() {
    if (FirstOpened() || !_crowd.IsInPlace()) return;
    if (!_unlockStatisticName.empty() && !GetService<StatisticService>().HasReached(_unlockStatisticName, 0))
        return;
    _save.FirstOpened = true;
    OpenTarrowin();
}

void VisitorService::OpenTarrowin() {
    if (!FirstOpened() || !_crowd.IsInPlace()) return;
    _save.LastOpened = App::Clock().UtcNow();
    GetService<StatisticService>().IncreaseStatistic("OpenTarrowin", 1);
    StartWave();
    OnTarrowinOpened.Raise();
}

void VisitorService::TarrowinClose() {
    _crowd.Clear();
    _save.LastSpawned = _save.LastPaid = 0;
    OnVisitor.Raise();
    OpenTarrowin();
}

// Visitors

void VisitorService::EveryFrame() {
    if (!FirstOpened() || !_crowd.IsInPlace()) return;
    if (!IsOpen()) return TarrowinClose();
    _crowd.Tick(true);
    const DateTime now = App::Clock().UtcNow();
    // Who has put the clock back waits no longer than anybody else.
    _save.NextInterval = std::min(_save.NextInterval, now + TimeSpan::FromMinutes(_spawnInterval));
    if (_save.NextInterval < now && GetVisitor() < GetVisitorTotalMaximum()) StartWave();
}

void VisitorService::StartWave() {
    _save.NextInterval = App::Clock().UtcNow() + TimeSpan::FromMinutes(_spawnInterval);
    StartRoutine(Wave());
}

Routine VisitorService::Wave() {
    for (std::int32_t i = 0; i < _spawnAmount; ++i) {
        co_await Seconds(App::Random().Between(1, 3));
        SpawnVisitor();
    }
}

void VisitorService::SpawnVisitor() {
    if (GetVisitor() >= GetVisitorTotalMaximum()) return;
    Visitor& visitor =
        _crowd.Add(_visitorPrefabs, *_visitorParent, VisitorWaypointType::StartingPoint, nullptr);
    FadeIn(visitor);
    ++_save.LastSpawned;
    LetIn(visitor);
    OnVisitor.Raise();
}

/// Where there is no booth, they pay as they come.
void VisitorService::LetIn(Visitor& visitor) {
    const bool hasBooth = App::World().Root().GetInChildren<VisitorTicketBooth>();
    if (!hasBooth) BuyTicket(visitor);
}

void VisitorService::BuyTicket(Visitor& visitor) {
    if (std::exchange(visitor.HasPaid, true)) return;
    CreditItem(_visitorTicket.ItemIdentifier, _visitorTicket.ItemAmount);
    ++_save.LastPaid;
    OnTicketBuy.Raise(_visitorTicket.ItemAmount);
}

void VisitorService::WateringOrGarbage(Vector3 position) {
    _save.NextInterval = _save.NextInterval - TimeSpan::FromMinutes(_wateringGarbageDecrease);
    ShowTextAbove(position, "-" + std::to_string(_wateringGarbageDecrease), _wateringGarbageIcon);
}

}  // namespace game
