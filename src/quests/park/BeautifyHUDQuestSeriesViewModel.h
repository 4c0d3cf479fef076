#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "quests/QuestSaveData.h"

namespace engine {
class Image;
}

namespace game {

/// The button of a stage that is paid for with quests, at the edge of the park's screen: it leads there, and
/// shows what the stage takes.
class BeautifyHUDQuestSeriesViewModel : public Component {
 public:
    const Shared<game::QuestSeriesSaveData>& QuestSeriesSaveData() const { return _series; }
    void SetQuestSeriesSaveData(Shared<game::QuestSeriesSaveData> series);

    void Created() override;

 private:
    void ShowStage();

    Ref<Image> _icon;
    BOOST_DESCRIBE_CLASS(BeautifyHUDQuestSeriesViewModel, (Component), (), (), (_icon))

    Shared<game::QuestSeriesSaveData> _series;
};

}  // namespace game
