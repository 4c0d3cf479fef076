#include "app/notices/ParkNotices.h"

#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "quests/CalendarMissionService.h"
#include "story/CutsceneService.h"
#include "ui/display/DisplayService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(ParkNotices);

void ParkNotices::AllRegistered() {
    GetService<BeautifyService>().OnBeautifyLevelUpPossible.Add(this, &ParkNotices::LevelUpPossible);
    GetService<CutsceneService>().OnCutsceneStarted.Add(this, &ParkNotices::ShowPlaceOf);
    ServiceCore::Instance->OnAllInitialized.Add(this, &ParkNotices::ShowMission);
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &ParkNotices::HideMission);
    GetService<BiomeService>().OnBiomeLoaded.Add(this, &ParkNotices::ShowMission);
}

void ParkNotices::LevelUpPossible() {
    if (!_levelUp.Running()) _levelUp = StartRoutine(OfferLevelUp());
}

Routine ParkNotices::OfferLevelUp() {
    co_await Until{
        [] { return GetService<PopupGate>().IsOpen() && !GetService<PopupService>().IsAnyPopupOpen(); }};
    GetService<BeautifyService>().OpenLevelUpPopup();
}

void ParkNotices::ShowMission() {
    auto& missions = GetService<CalendarMissionService>();
    auto step = missions.GetActiveCalendarMissionStep();
    if (!step || step->BiomeType != GetService<BiomeService>().BiomeType()) return HideMission();
    auto& displays = GetService<DisplayService>();
    SceneObject* marker = missions.MarkerOfActiveStep();
    if (marker && !_showNextDisplay) {
        _showNextDisplay = displays.InitDisplay<Display<>>("ShowNextDisplay", {.DisplayTarget = marker});
    }
    if (!_calendarMissionDisplay) {
        _calendarMissionDisplay =
            displays.InitDisplay<Display<>>("CalendarMissionDisplay", {.DisplayTarget = Object()});
    }
}

void ParkNotices::HideMission() {
    for (auto* display : {&_showNextDisplay, &_calendarMissionDisplay}) {
        if (*display) std::exchange(*display, nullptr)->Remove();
    }
}

void ParkNotices::ShowPlaceOf(const ICutscene& cutscene) {
    auto& camera = BeautifyCamera::Instance;
    if (!camera || !cutscene.CutsceneCameraSetPosition()) return;
    camera->MoveTo(cutscene.CutsceneCameraPosition()->LocalPosition(), true, 0.5, 2, false);
    camera->RestoreDefaultZoom();
}

}  // namespace game
