#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"
#include "quests/QuestSaveData.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class BeautifyObject;
class BeautifyQuestSeriesFinishableViewModel;

/// Leads through the quests of an object in a test scene: a button hands in the next one, and another button
/// builds what is paid for.
class ShowsParkQuests : public Component {
 public:
    void Created() override;

 private:
    void Begin();
    void Refresh();
    void Deliver();
    Shared<QuestSaveData> NextQuest() const;

    Ref<BeautifyObject> _object;
    Ref<BeautifyQuestSeriesFinishableViewModel> _finishable;
    Ref<SceneObject> _steps;
    Ref<Button> _deliver, _build;
    Ref<Text> _wishes;
    std::vector<CountedItem> _payouts;  // of the steps
    BOOST_DESCRIBE_CLASS(ShowsParkQuests, (Component), (), (),
                         (_object, _finishable, _steps, _deliver, _build, _wishes, _payouts))

    Shared<QuestSeriesSaveData> _series;  // the one that runs, or none
};

}  // namespace game
