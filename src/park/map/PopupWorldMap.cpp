#include "park/map/PopupWorldMap.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Group.h"
#include "park/map/BiomeService.h"
#include "park/map/WorldMapBiomeViewModel.h"

namespace game {

REGISTER(PopupWorldMap);

PopupManner PopupWorldMap::Manner() const {
    return {.OpenClip = "PopupWorldMap_FadeIn", .Screen = {.Shows = Canvases{CanvasName::Popup}}};
}

void PopupWorldMap::CheckContent() const {
    for (auto* biome : Object().AllInChildren<WorldMapBiomeViewModel>(true)) MadeBiome(biome->Biome());
}

void PopupWorldMap::Fill() {
    for (auto* biome : Object().AllInChildren<WorldMapBiomeViewModel>()) {
        _biomes.emplace_back(biome);
        biome->TravelButton().OnClicked.Add(this, [this, where = biome->Biome()] { Choose(where); });
    }
}

Routine PopupWorldMap::Opening() {
    Need<Group>().SetAlpha(0);  // what gives way is the park, without the map that lies over it already
    App::Stage().Melt(0.2);
    Need<Group>().SetAlpha(1);
    _marking = StartRoutine(MarkWhereThePlayerIs());
    co_await BasePopup::Opening();
}

Routine PopupWorldMap::Closing() {
    App::Stage().Melt(0.2);
    return {};
}

void PopupWorldMap::Choose(game::BiomeType biome) {
    if (biome == GetService<BiomeService>().BiomeType()) return Close();
    StartRoutine(Travel(biome));
}

/// The player sees where it goes before the loading screen comes, and that covers the map before it is gone.
Routine PopupWorldMap::Travel(game::BiomeType biome) {
    SetInput(false);
    _marking.Stop();
    Mark(biome);
    co_await Seconds(0.5);
    GetService<BiomeService>().StartBiomeChange(biome);
    co_await Seconds(0.5);
    CloseAtOnce();
}

Routine PopupWorldMap::MarkWhereThePlayerIs() {
    co_await Seconds(0.75);
    Mark(GetService<BiomeService>().BiomeType());
}

void PopupWorldMap::Mark(game::BiomeType biome) {
    for (auto& place : _biomes) place->Mark(place->Biome() == biome);
}

}  // namespace game
