#include "story/scenes/CastService.h"

#include <stdexcept>

#include "core/GameManager.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "park/camera/BeautifyCamera.h"
#include "park/camera/BeautifyCameraHelper.h"
#include "park/map/BiomeService.h"
#include "story/scenes/CutsceneMarkerHelper.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(CastService);

void CastService::Register() {
    Join(*_cast);
    Service::Register();
}

void CastService::Join(const SceneObject& cast) {
    for (auto* member : cast.AllInChildren<CutsceneObjectData>(true)) {
        _cutsceneObjects[member->Name()] = member;
        member->Hide();
    }
}

void CastService::AllRegistered() {
    GetService<SaveService>().Keep(this, "CutsceneObjectSaveData", &CastService::_save);
    GetService<BiomeService>().OnBiomeLoaded.Add(this, &CastService::ArriveInBiome);
    GetService<ProcessService>().OnTimePassed.Add(this, &CastService::PlayerIsBack);
    GameManager::Instance->OnChangeGameState.Add(this, &CastService::EnterState);
}

void CastService::EnterState(GameState state) {
    auto& markers = CutsceneMarkerHelper::Instance;
    constexpr Vector3 Below{2, 0, 2};  // what the player is led to is in the middle
    if (state == GameState::Beautify && markers)
        markers->BringMoment(BeautifyCamera::Instance->LooksAt() + Below);
}

/// Nobody stands about in the same spot all day, and what is new is seen at once. But what an open popup is
/// about stays in sight above it.
void CastService::PlayerIsBack(double seconds) {
    constexpr double AWhile = 3600;
    const ScreenNeeds screen = GetService<UIService>().Screen();  // a scene may be under way
    if (seconds < AWhile || screen.HoldsPopups || screen.HoldsAll || !BeautifyCameraHelper::Instance) return;
    EnterBiome();
    if (!GetService<PopupService>().IsAnyPopupOpen())
        BeautifyCamera::Instance->MoveToBiomeCameraPosition(true);
    EnterState(GameManager::Instance->GameState());
}

CutsceneBindings CastService::Find(const std::vector<std::string>& identifiers) const {
    CutsceneBindings found;
    for (auto& identifier : identifiers) {
        auto* member = _cutsceneObjects.Find(identifier);
        if (!member) throw std::runtime_error("Nobody of the cast is called " + identifier);
        found.emplace_back((*member)->Object());
    }
    return found;
}

void CastService::SaveCutsceneObjectState(const std::string& identifier, PlacementStatus status) {
    auto* member = _cutsceneObjects.Find(identifier);
    if (!member) return;
    auto& saved = _save[identifier] = (*member)->GetSaveData();
    saved.PlacementStatus = status;
}

bool CastService::ResetCutsceneObject(const std::string& identifier) const {
    auto* saved = _save.Find(identifier);
    if (!saved || saved->BiomeType != GetService<BiomeService>().BiomeType()) return false;
    _cutsceneObjects.At(identifier)->Setup(*saved);
    return true;
}

/// Those of the last place are gone with it.
void CastService::ArriveInBiome() {
    _cutsceneObjects.Clear();
    Join(*_cast);
    Join(GetService<BiomeService>().BiomeScene());
    EnterBiome();
}

void CastService::EnterBiome() {
    std::vector<std::string> placed;
    for (auto& [identifier, saved] : _save) {
        auto* member = _cutsceneObjects.Find(identifier);
        if (!member || saved.PlacementStatus != PlacementStatus::SavePlaced) continue;
        (*member)->Setup(saved);
        placed.push_back(identifier);
    }
    PlaceOthers("", placed);
}

std::vector<std::string> CastService::PlaceOthers(const std::string& cutscene,
                                                  const std::vector<std::string>& placed) const {
    std::vector<Ref<CutsceneObjectData>> free;
    for (auto& [identifier, member] : _cutsceneObjects) {
        if (Contains(placed, identifier)) continue;
        member->Hide();
        if (member->IsThere()) free.push_back(member);
    }
    auto& markers = CutsceneMarkerHelper::Instance;
    return markers ? markers->PlaceAllCutsceneObjects(cutscene, std::move(free)) : std::vector<std::string>();
}

void CheckCast(const std::string& identifier, const AnimatorParameter& state) {
    std::vector homes{App::Content().GetPrefab<SceneObject>("Cast")};
    for (auto& place : App::Content().All<BiomeData>())
        if (place->BiomeScene) homes.push_back(place->BiomeScene);
    for (auto& home : homes) {
        for (auto* member : home->AllInChildren<CutsceneObjectData>(true)) {
            if (member->Name() != identifier) continue;
            auto* animator = member->Object().GetInChildren<Animator>(true);
            if (animator ? animator->Knows(state) : state.Name.empty()) return;
            throw std::runtime_error(identifier + " can't \"" + state.Name + "\"");
        }
    }
    throw std::runtime_error("nobody of the cast is called \"" + identifier + "\"");
}

}  // namespace game
