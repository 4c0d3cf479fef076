#include "app/notices/ParkNotices.h"

#include "core/GameManager.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "park/camera/BeautifyCamera.h"
#include "park/displays/ShowNextDisplay.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionDisplay.h"
#include "quests/missions/CalendarMissionService.h"
#include "story/scenes/CutsceneService.h"
#include "ui/display/DisplayService.h"
#include "ui/popup/Turn.h"

namespace game {

REGISTER(ParkNotices);

void ParkNotices::AllRegistered() {
    GetService<BeautifyService>().OnBeautifyLevelUpPossible.Add(this, &ParkNotices::LevelUpPossible);
    GetService<CutsceneService>().OnCutsceneStarted.Add(this, &ParkNotices::ShowPlaceOf);
    ServiceCore::Instance->WhenStarted(this, &ParkNotices::ShowMission);
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &ParkNotices::HideMission);
    GetService<BiomeService>().OnBiomeLoaded.Add(this, &ParkNotices::ShowMission);
    GetService<CalendarMissionService>().OnNewCalendarMissionStep.Add(this, &ParkNotices::ShowMission);
    GameManager::Instance->OnChangeGameState.Add(this, &ParkNotices::LeadToNewMission);
}

void ParkNotices::LevelUpPossible() {
    if (!_levelUp.Running()) _levelUp = StartRoutine(OfferLevelUp());
}

Routine ParkNotices::OfferLevelUp() {
    const Turn turn(ByItself::Level);
    co_await turn.Come();
    GetService<BeautifyService>().OpenLevelUpPopup();
}

void ParkNotices::ShowMission() {
    HideMission();
    auto& missions = GetService<CalendarMissionService>();
    SceneObject* marker = missions.MarkerOfActiveStep();
    if (!marker) return;
    auto& displays = GetService<DisplayService>();
    _mission = displays.InitDisplay<CalendarMissionDisplay>({.DisplayTarget = marker});
    _wayToMission = displays.InitDisplay<ShowNextDisplay>(
        {.DisplayTarget = marker},
        {missions.GetActiveCalendarMissionStep()->CalendarMissionCharacter->CharacterSprite});
    LeadToNewMission();
}

/// With a scene, for those missions that have one. Nobody is called away from the board for it.
void ParkNotices::LeadToNewMission() {
    auto& missions = GetService<CalendarMissionService>();
    const bool isSeen =
        GameManager::Instance->GameState() == GameState::Beautify && missions.MarkerOfActiveStep();
    if (!isSeen || missions.ActiveCalendarMissionStep() != 0) return;
    auto& scenes = GetService<CutsceneService>();
    if (auto* scene = scenes.Cutscenes().Find("Mission_" + std::to_string(missions.ActiveCalendarMission())))
        scenes.StartInTurn(*scene);
}

void ParkNotices::HideMission() {
    if (auto display = std::exchange(_mission, nullptr)) display->Remove();
    if (auto display = std::exchange(_wayToMission, nullptr)) display->Remove();
}

void ParkNotices::ShowPlaceOf(const ICutscene& cutscene) {
    auto& camera = BeautifyCamera::Instance;
    if (!camera || !cutscene.CutsceneCameraSetPosition()) return;
    camera->MoveTo(cutscene.CutsceneCameraPosition()->Position(), true, 0.5, 2, false);
    camera->ResetZoom();
}

}  // namespace game
