#pragma once

#include "engine/base/DateTime.h"
#include "events/IEventPopups.h"
#include "merge/board/MergeRewardEventAdditionalSettings.h"
#include "quests/coin/QuestRewardEventAdditionalSettings.h"

namespace game {

/// An event of a test scene that consists of its popups: it runs for some seconds, and after some more it can
/// start again. `TrialEventService` looks after it.
class TrialEvent : public Component, public virtual IEventPopups {
 public:
    enum class Stage { Resting, Possible, Active };
    game::EventSettings Settings;
    /// Which of its popups can't be shown: "start", "event" or "end".
    std::string Fails;
    bool SaysGoodbye = true;
    MergeRewardEventAdditionalSettings MergeReward;  // none while it names no thing
    QuestRewardEventAdditionalSettings QuestReward;  // likewise
    float LoadSeconds = 0;                           // between its start popup and its start

    /// Its rest is over, which it says only once.
    bool WakesUp();
    bool CanStart() const { return _stage == Stage::Possible; }
    bool MustEnd() const;

    const game::EventSettings& EventSettings() const override { return Settings; }
    const IEventAdditionalSettings* EventAdditionalSettings() const override {
        if (MergeReward.MergeRewardItem) return &MergeReward;
        return QuestReward.RewardOnQuestFinish.ItemIdentifier.empty() ? nullptr : &QuestReward;
    }
    DateTime EndDate() const override { return _until; }
    Routine StartEvent();
    void EndEvent() override;

    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override { Open("event", "It goes on. Look in again!"); }
    bool EndsWithPopup() const override { return _endsWithPopup; }
    Ref<BasePopup> OpenEndPopup() override;

 private:
    BasePopup& Open(const std::string& what, const std::string& text);
    void Enter(Stage stage, float seconds);

    float _seconds = 8, _rest = 8;
    bool _endsWithPopup = false;
    BOOST_DESCRIBE_CLASS(TrialEvent, (Component), (Settings, Fails, SaysGoodbye, MergeReward, QuestReward),
                         (), (_seconds, _rest, _endsWithPopup))

    Stage _stage = Stage::Resting;
    DateTime _until;
};

}  // namespace game
