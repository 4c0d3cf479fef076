#pragma once

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "runner/event/RunHaul.h"
#include "ui/popup/Popup.h"

namespace game {

class AlpacaRunCollectedItem;

struct PopupDataAlpacaRunFinished {
    RunHaul Haul;
    std::int32_t PlayerDistance = 0, PlayerMaxDistance = 0;  // metres
};

/// Adds up what a run has brought, one kind of find after another. It only shows it: the event credits it,
/// and leads home once this has closed.
class PopupAlpacaRunFinished : public Popup<PopupDataAlpacaRunFinished> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;
    Routine Opening() override;

    Template<AlpacaRunCollectedItem> _collectedItemPrefab;
    Ref<SceneObject> _collectedItemsContainer, _nothingText;
    Ref<Text> _distanceText, _scoreText, _currencyText;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunFinished, (BasePopup), (), (),
                         (_collectedItemPrefab, _collectedItemsContainer, _nothingText, _distanceText,
                          _scoreText, _currencyText))

    std::vector<Ref<AlpacaRunCollectedItem>> _collectedItems;
};

}  // namespace game
