#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "runner/event/RunHaul.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class ScrollView;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunCollectedItem;

struct PopupDataAlpacaRunFinished {
    RunHaul Haul;
    std::int32_t PlayerDistance = 0, PlayerMaxDistance = 0;  // metres
};

/// Adds up what a run has brought: one kind of find after another appears, and its worth flies into the
/// totals. Its button answers meanwhile, so nobody has to wait. It only shows the result; whoever opens it
/// credits that.
class PopupAlpacaRunFinished : public Popup<PopupDataAlpacaRunFinished> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;
    Routine Opening() override;
    Routine AddUp();
    void FlyToTotals(const AlpacaRunCollectedItem& item);

    Template<AlpacaRunCollectedItem> _collectedItemPrefab;
    Ref<SceneObject> _collectedItemsContainer, _nothing, _justForFun, _tooLate;
    Ref<ScrollView> _finds;
    Ref<Text> _distanceText, _scoreText, _currencyText;
    Ref<Image> _scoreIcon, _currencyIcon;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunFinished, (BasePopup), (), (),
                         (_collectedItemPrefab, _collectedItemsContainer, _nothing, _justForFun, _tooLate,
                          _finds, _distanceText, _scoreText, _currencyText, _scoreIcon, _currencyIcon))

    std::vector<Ref<AlpacaRunCollectedItem>> _collectedItems;
};

}  // namespace game
