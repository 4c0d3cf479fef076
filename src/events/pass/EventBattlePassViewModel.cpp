#include "events/pass/EventBattlePassViewModel.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

namespace game {

REGISTER(EventBattlePassViewModel);

void EventBattlePassViewModel::ShowPictures() {
    const BattlePassTemplate& pass = Shown().Pass();
    if (_figure) _figure->Object().Destroy();
    _figure = Instantiate(pass.StoryCharacter, *_character).Need<Animator>();
    if (_neededIcon)
        _neededIcon->SetSprite(Icons::GetSpriteForItem({.ItemIdentifier = pass.NeededInventoryItemName}));
}

void EventBattlePassViewModel::Refresh() {
    EventEntry::Refresh();
    _figure->SetBool("Happy", CountWaiting() > 0);
    const BattlePassStep* step = Shown().CurrentStep();
    if (_progressSlider) {
        _progressSlider->SetValue(
            step ? std::min(1.0f, static_cast<float>(Shown().HeldAmount()) /
                                      static_cast<float>(step->NeededInventoryItemAmount))
                 : 1);
    }
    const BattlePassStep& shown = step ? *step : Shown().Steps().back();
    if (_rewardIcon) _rewardIcon->SetSprite(Icons::GetSpriteForItem(shown.Free.Items().back()));
}

/// With all steps done the bar stays full.
std::string EventBattlePassViewModel::Progress() const {
    const BattlePassStep* step = Shown().CurrentStep();
    if (!step) return {};
    return Loca::Number(Shown().HeldAmount()) + "/" + Loca::Number(step->NeededInventoryItemAmount);
}

}  // namespace game
