#pragma once

#include "core/services/Service.h"

namespace game {

class BaseDisplay;
class ICutscene;

/// What the park shows by itself: the popup of its next level, the markers of the mission that goes on there,
/// and the place where a cutscene plays.
class ParkNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    void LevelUpPossible();
    Routine OfferLevelUp();
    void ShowMission();
    void HideMission();
    void ShowPlaceOf(const ICutscene& cutscene);

    BOOST_DESCRIBE_CLASS(ParkNotices, (Service), (), (), ())

    RoutineHandle _levelUp;
    Ref<BaseDisplay> _showNextDisplay, _calendarMissionDisplay;
};

}  // namespace game
