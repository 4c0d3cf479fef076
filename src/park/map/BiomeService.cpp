#include "park/map/BiomeService.h"

#include <stdexcept>

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"

namespace game {

REGISTER(BiomeService);

void BiomeService::Register() {
    for (auto& biome : App::Content().All<game::BiomeData>()) _biomeData[biome->BiomeType] = biome;
    Service::Register();
}

void BiomeService::AllRegistered() {
    GetService<SaveService>().Keep(this, "BiomeSaveData", &BiomeService::_save);
}

/// Whoever can't be where they were before begins there.
void BiomeService::CheckContent() const { MadeBiome(game::BiomeType::Starter); }

bool BiomeService::IsUnlocked(const game::BiomeData& biome) const {
    return GetService<StatisticService>().GetStatisticAmount(biome.UnlockStatisticName) >=
           biome.UnlockStatisticValue;
}

Routine BiomeService::LoadFirstBiome() {
    if (!_biomeData.Contains(BiomeType()) || !Contains(_allowedBiomesForStartLoad, BiomeType())) {
        _save.ActiveBiome = game::BiomeType::Starter;
    }
    co_await Load(game::BiomeType::None);
}

void BiomeService::StartBiomeChange(game::BiomeType biome) {
    auto* data = _biomeData.Find(biome);
    if (IsLoading() || !data || biome == BiomeType()) return;
    _journey = {this, {.HoldsAll = true}};
    OnBiomeStart.Raise(**data, biome);
}

void BiomeService::ChangeBiome(game::BiomeType biome) {
    if (!_biome) throw std::logic_error("BiomeService is not initialized");
    auto* data = _biomeData.Find(biome);
    if (!data || biome == BiomeType()) return;
    const game::BiomeType oldBiome = BiomeType();
    OnBiomeStartedLoading.Raise(**data, oldBiome);
    GetService<SaveService>().Save(SaveType::Default);
    _biome->Destroy();
    _save.ActiveBiome = biome;
    StartRoutine(Load(oldBiome));
}

Routine BiomeService::Load(game::BiomeType oldBiome) {
    _journey = {this, {.HoldsAll = true}};
    Finally arrived = [this] { _journey = {}; };
    co_await NextFrame();  // what was there is gone
    const auto biome = _biomeData.At(BiomeType());
    _biome = Instantiate(biome->BiomeScene, *_parkWorld);
    OnBiomeLoading.Raise(1);
    co_await EndOfFrame();
    OnBiomeLoaded.Raise(*biome, oldBiome);
}

}  // namespace game
