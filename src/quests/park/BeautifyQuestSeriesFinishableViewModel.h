#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "quests/QuestSaveData.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace game {

/// Tells that a stage of the park has, or can have, what was asked for it: who asked for it cheers, and the
/// card leads there, as does the button on it.
class BeautifyQuestSeriesFinishableViewModel : public Component {
 public:
    void SetData(Shared<QuestSeriesSaveData> series);

    void Created() override;

 private:
    void GoAndBuild();

    Ref<SceneObject> _providerContainer;
    Ref<Button> _buttonBeautify;
    BOOST_DESCRIBE_CLASS(BeautifyQuestSeriesFinishableViewModel, (Component), (), (),
                         (_providerContainer, _buttonBeautify))

    Shared<QuestSeriesSaveData> _series;
    std::string _providerName;
    Ref<Animator> _provider;  // who cheers
};

}  // namespace game
