#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/scene/Template.h"
#include "events/core/Event.h"
#include "events/core/IEventPopups.h"

namespace game {

class PopupMergeMadness;
struct CutsceneData;

/// A step of the ladder: what it takes to climb it, and what lies there.
struct EventMergeMadnessStep {
    std::int32_t TargetAmount = 0;
    std::vector<EventItem> Rewards;
    /// Nobody sees it ahead. Once the player has come so far, it comes again and again.
    bool HiddenRepeatableStep = false;
    BOOST_DESCRIBE_CLASS(EventMergeMadnessStep, (), (TargetAmount, Rewards, HiddenRepeatableStep), (), ())
    static constexpr std::string_view Needed[] = {"TargetAmount", "Rewards"};

    static constexpr std::size_t MostRewards = 3;  // its bubble has room for no more
    void CheckContent() const;
};

struct EventDataMergeMadness : BaseEventData {
    std::int32_t CurrentStepIndex = 0;
    std::vector<std::int32_t> CompletedSteps;  // reached, but not collected yet
    std::int32_t CountedBefore = 0;            // what the statistic was when the current step began
    BOOST_DESCRIBE_CLASS(EventDataMergeMadness, (BaseEventData),
                         (CurrentStepIndex, CompletedSteps, CountedBefore), (), ())
};

/// The merge rush: while it runs, every merge takes the player up a ladder, and each step of it pays. The
/// ladder never ends: past its last step the hidden one repeats, or else the last.
///
/// What counts is by how much a statistic rises, of which each step takes its part; the surplus counts for
/// the next one. One change of it completes one step at most.
class EventMergeMadness : public Event<EventDataMergeMadness>, public virtual IEventPopups {
 public:
    std::vector<EventMergeMadnessStep> Steps;
    bool AutoCreditRewards = true;  // else each step waits for `CollectReward`, or the end of the run

    /// On the endless ladder.
    const EventMergeMadnessStep& StepAt(std::int32_t index) const;
    const EventMergeMadnessStep& CurrentStep() const { return StepAt(EventData().CurrentStepIndex); }
    /// How much of the current step is done; after a jump it may be more than that takes.
    std::int32_t Amount() const;
    /// "46/80"
    std::string Progress() const;
    /// The same from 0 to 1.
    float Share() const;

    void CollectReward(std::int32_t stepIndex);

    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override { OpenLadder(false); }
    Ref<BasePopup> OpenEndPopup() override;

    static constexpr std::string_view Needed[] = {"Steps", "statisticName"};

 private:
    void EventStarted() override;
    void Listen() override;
    void EventEnded() override;

    void CheckCompletedSteps();
    void Complete(const EventMergeMadnessStep& step);
    void Give(const EventMergeMadnessStep& step);
    static void Pay(const EventMergeMadnessStep& step);
    Routine Celebrate(std::vector<EventItem> rewards);
    void OpenLadder(bool hasClimbed);

    std::string _statisticName;
    Template<SceneObject> _popupStartPrefab, _popupEndPrefab;
    OrNone<Template<PopupMergeMadness>> _popupPrefab;   // the ladder, in place of the usual one
    OrNone<Shared<const CutsceneData>> _startCutscene;  // before the player's first run
    BOOST_DESCRIBE_CLASS(EventMergeMadness, (BaseEvent), (Steps, AutoCreditRewards), (),
                         (_statisticName, _popupStartPrefab, _popupEndPrefab, _popupPrefab, _startCutscene))
};

}  // namespace game
