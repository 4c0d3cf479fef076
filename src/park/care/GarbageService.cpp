#include "park/care/GarbageService.h"

#include <algorithm>

#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "park/care/GarbageSpots.h"
#include "park/map/BiomeService.h"
#include "park/visitors/VisitorService.h"

namespace game {

REGISTER(GarbageService);

void GarbageService::AllRegistered() {
    GetService<SaveService>().Keep(this, "NewGarbageServiceSaveData", &GarbageService::_save);
    auto& biomes = GetService<BiomeService>();
    biomes.OnBiomeStartedLoading.Add(this, [this] { _spots = nullptr; });
    biomes.OnBiomeLoaded.Add(this, &GarbageService::BiomeLoaded);
    auto& processes = GetService<ProcessService>();
    processes.OnTick.Add(this, &GarbageService::Tick);
    processes.OnTimePassed.Add(this, &GarbageService::TimePassed);
}

GarbageSpawnData& GarbageService::Today() {
    const auto biome = GetService<BiomeService>().BiomeType();
    auto& today = _save.GarbageSpawnData[biome];
    today.BiomeType = biome;
    return today;
}

void GarbageService::BiomeLoaded() {
    _spots = GetService<BiomeService>().ParkWorld().GetInChildren<GarbageSpots>();
    if (!_spots) return;
    auto& today = Today();
    if (today.LastSpawnedTime.Date() != App::Clock().UtcNow().Date())
        today.SpawnedAmount = today.RemovedAmount = 0;
    for (auto i = today.RemovedAmount; i < today.SpawnedAmount; ++i)
        if (!SpawnGarbageObject()) return;
}

void GarbageService::Tick() {
    if (!_spots || !GetService<VisitorService>().IsOpen()) return;
    const DateTime now = App::Clock().UtcNow();
    auto& last = Today().LastSpawnedTime;
    last = std::min(last, now);  // the clock may have been put back
    if (now >= last + _spots->SpawnRateOnline()) SpawnGarbage();
}

void GarbageService::TimePassed(double seconds) {
    if (!_spots) return;
    const double step = _spots->SpawnRateOffline().TotalSeconds();
    for (double passed = step; passed < seconds; passed += step)
        if (!SpawnGarbage()) return;
}

/// Answers whether there is room for another one, today and in this place.
bool GarbageService::SpawnGarbage() {
    auto& today = Today();
    if (!GetService<VisitorService>().FirstOpened() ||
        today.SpawnedAmount >= _spots->MaxSpawnAmountPerBiome() || !SpawnGarbageObject())
        return false;
    today.LastSpawnedTime = App::Clock().UtcNow();
    ++today.SpawnedAmount;
    return true;
}

bool GarbageService::SpawnGarbageObject() {
    auto* piece = _spots->DropPiece();
    if (!piece) return false;
    piece->OnGarbageCleaned.Add(this, [this](GarbageObject& cleaned) {
        ++Today().RemovedAmount;
        OnGarbageCleaned.Raise(cleaned.Position());
    });
    return true;
}

}  // namespace game
