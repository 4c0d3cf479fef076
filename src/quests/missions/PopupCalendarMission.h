#pragma once

#include "engine/scene/Template.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class CalendarMissionProgressBar;
class CalendarMissionTaskEntry;
class CharacterEntry;
class RewardEntry;
struct CalendarMissionStepData;
struct CalendarMissionStepTask;

/// The active mission step: who needs what, how far the player is, and what it brings. Its button completes
/// the step, or leads to the board while something is missing.
class PopupCalendarMission : public Popup<> {
 public:
    PopupManner Manner() const override {
        return {.ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Merge}}};
    }

 private:
    void Fill() override;
    void ShowStep(const CalendarMissionStepData& step);
    void ShowTask(const CalendarMissionStepData& step);
    void ShowNextBuild(const CalendarMissionStepTask& task);
    void ShowFinished();
    void Solve();
    void GoToTask(const CalendarMissionStepTask& task);

    Ref<Text> _title, _headerMissionText, _comingSoonText, _solveButtonText, _taskAmountText;
    Ref<CharacterEntry> _characterEntry;
    Ref<SceneObject> _rewards, _rewardEntryParent, _task;
    Template<RewardEntry> _rewardEntryPrefab;
    Ref<CalendarMissionProgressBar> _progressBar;
    Ref<CalendarMissionTaskEntry> _nextBuild;
    Ref<Button> _solveButton, _taskButton;
    Ref<Image> _taskIcon;
    BOOST_DESCRIBE_CLASS(PopupCalendarMission, (BasePopup), (), (),
                         (_title, _headerMissionText, _comingSoonText, _solveButtonText, _taskAmountText,
                          _characterEntry, _rewards, _rewardEntryParent, _task, _rewardEntryPrefab,
                          _progressBar, _nextBuild, _solveButton, _taskButton, _taskIcon))
};

}  // namespace game
