#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "quests/QuestSaveData.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace game {

class EventQuestRewardViewModel;
class QuestObjectiveViewModel;

/// Something that has been handed in, as it lay on the board.
struct DeliveredThing {
    Vector3 Place;
    engine::Sprite Sprite;
};

/// The card of a quest in the row above the board: who asks, alive, for what, and what they pay. While all of
/// it lies on the board they are happy, and a button takes the place of the price. `QuestEntries` makes a
/// card for each quest, and does what the button says.
class QuestViewModel : public Component {
 public:
    /// Called once.
    void SetQuestData(const Shared<game::QuestSaveData>& quest, const std::vector<CountedItem>& rewards);
    void ShowRewards(const std::vector<CountedItem>& rewards);
    /// Shows how far the quest is. One that is over keeps its ticks.
    void Refresh();
    const Shared<game::QuestSaveData>& QuestSaveData() const { return _questSaveData; }
    /// Inactive until all is there.
    Button& ButtonSubmit() const { return *_buttonSubmit; }

    /// The things fly to the card, what they are worth flies to its counters, and the card goes. All has been
    /// paid before: nothing is lost when this is broken off, as it is when the player leaves the board.
    void SayGoodbye(std::vector<DeliveredThing> things, std::vector<CountedItem> rewards);
    bool IsSayingGoodbye() const { return _goodbye.Running(); }

    void Deactivated() override;

 private:
    void ShowProvider();
    void ShowWishes();
    void ShowProgress(bool isNews);
    void FitWidth();
    void SetWidth(float width);
    void BecomeReady(bool isReady);
    Routine PointOut(std::size_t wish);
    Routine Goodbye(std::vector<DeliveredThing> things, std::vector<CountedItem> rewards);
    void Fly(const DeliveredThing& thing, const Ref<QuestObjectiveViewModel>& wish) const;
    void Fly(const CountedItem& reward) const;

    Ref<SceneObject> _provider, _questObjectivesContainer, _rewards, _submittableGlow;
    Ref<Button> _buttonSubmit;
    Template<QuestObjectiveViewModel> _questObjectiveViewModelPrefab;
    Template<EventQuestRewardViewModel> _rewardPrefab;
    BOOST_DESCRIBE_CLASS(QuestViewModel, (Component), (), (),
                         (_provider, _questObjectivesContainer, _rewards, _submittableGlow, _buttonSubmit,
                          _questObjectiveViewModelPrefab, _rewardPrefab))

    Shared<game::QuestSaveData> _questSaveData;
    Ref<Animator> _characterAnimator;
    float _figureWidth = 0;  // of the card
    std::vector<Ref<QuestObjectiveViewModel>> _wishes;
    std::vector<Ref<EventQuestRewardViewModel>> _badges;  // of what it pays
    RoutineHandle _goodbye;
};

}  // namespace game
