#pragma once

#include "core/services/Service.h"

namespace game {

class CalendarMissionDisplay;
class ICutscene;
class ShowNextDisplay;

/// What the park shows by itself: the popup of its next level, the marker of the mission that goes on there,
/// the way to a new mission, and the place where a cutscene plays.
class ParkNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    void LevelUpPossible();
    Routine OfferLevelUp();
    void ShowMission();
    void HideMission();
    void LeadToNewMission();
    void ShowPlaceOf(const ICutscene& cutscene);

    BOOST_DESCRIBE_CLASS(ParkNotices, (Service), (), (), ())

    RoutineHandle _levelUp;
    Ref<CalendarMissionDisplay> _mission;
    Ref<ShowNextDisplay> _wayToMission;
};

}  // namespace game
