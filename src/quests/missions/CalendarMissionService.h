#pragma once

#include "core/services/InitializableService.h"
#include "quests/missions/CalendarMissionData.h"

namespace game {

/// Leads through the missions, which tell the park's story and give the player a goal. One step is active at
/// a time, until the player completes it; the last one leads to the next mission.
class CalendarMissionService : public InitializableService {
 public:
    /// Another step is active, or none any more.
    Signal<> OnNewCalendarMissionStep;
    /// The player has done what the active step asks for, or has spent what it takes.
    Signal<> OnCalendarMissionReady;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    std::int32_t ActiveCalendarMission() const { return _active.CalendarMissionIndex; }
    std::int32_t ActiveCalendarMissionStep() const { return _active.CalendarMissionStep; }
    /// None once all missions are over.
    const Shared<const CalendarMissionData>& GetActiveCalendarMission() const { return _mission; }
    /// Likewise. It belongs to the mission.
    const CalendarMissionStepData* GetActiveCalendarMissionStep() const;
    /// Whose character speaks to the player: the active one, or the very first once all missions are over.
    const CalendarMissionStepData& SpokenStep() const;
    /// "calendarMission_1_3": what its text, its marker and its statistic are called.
    std::string StepIdentifier() const { return "calendarMission_" + NumbersOfStep(); }
    /// What its character says.
    std::string StepText() const;
    /// Where the active step is marked in the part of the world that is loaded, or none.
    SceneObject* MarkerOfActiveStep() const;

    /// Takes what the active step asks for, gives its rewards, and goes on to the next one. What the player
    /// has only paid for is built, if it stands where they are. False, and nothing happens, when its task is
    /// not fulfilled.
    bool CompleteStep();

    void AllRegistered() override;
    void AllInitialized() override;

 private:
    struct CalendarMissionServiceSaveData {
        std::int32_t CalendarMissionIndex = 1, CalendarMissionStep = 0;
        BOOST_DESCRIBE_CLASS(CalendarMissionServiceSaveData, (), (CalendarMissionIndex, CalendarMissionStep),
                             (), ())
    };

    Routine Load() override;
    std::string NumbersOfStep() const;
    void FindMission();
    void CheckReady();

    std::int32_t _startCalendarMissionIndex = 1;  // with which a new game begins
    BOOST_DESCRIBE_CLASS(CalendarMissionService, (InitializableService), (), (), (_startCalendarMissionIndex))

    CalendarMissionServiceSaveData _active;
    Shared<const CalendarMissionData> _mission;
    bool _isReady = false;
};

}  // namespace game
