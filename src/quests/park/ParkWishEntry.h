#pragma once

#include "core/services/Service.h"
#include "engine/scene/Template.h"
#include "merge/hud/IHeaderEntries.h"
#include "quests/QuestSaveData.h"

namespace game {

class BeautifyQuestSeriesFinishableViewModel;

/// The card in the row above the board which says that something in the park waits for what lies there: who
/// asked for it cheers, and the card leads to them.
class ParkWishEntry : public Service, public virtual IHeaderEntries {
 public:
    std::vector<HeaderEntry> HeaderEntries(SceneObject& row) override;

 private:
    static Shared<QuestSeriesSaveData> FindReady();

    Template<BeautifyQuestSeriesFinishableViewModel> _cardTemplate;
    BOOST_DESCRIBE_CLASS(ParkWishEntry, (Service), (), (), (_cardTemplate))

    Ref<BeautifyQuestSeriesFinishableViewModel> _card;
};

}  // namespace game
