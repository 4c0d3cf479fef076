#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class BeautifyHUDQuestSeriesViewModel;
class SpecialQuestStartViewModel;

/// Keeps the buttons of quests in the column beside the park: one for each stage of this place that somebody
/// brings things for, and the portrait of who has a special quest to offer.
class ParkQuestButtons : public Component {
 public:
    void Created() override;

 private:
    void Listen();
    void Refresh();
    void RefreshOffer();

    Template<BeautifyHUDQuestSeriesViewModel> _beautifyQuestSeriesViewModelPrefab;
    Template<SpecialQuestStartViewModel> _specialQuestStartViewModelPrefab;
    BOOST_DESCRIBE_CLASS(ParkQuestButtons, (Component), (), (),
                         (_beautifyQuestSeriesViewModelPrefab, _specialQuestStartViewModelPrefab))

    std::vector<Ref<BeautifyHUDQuestSeriesViewModel>> _buttons;
    Ref<SpecialQuestStartViewModel> _offer;
};

}  // namespace game
