#include "events/pass/EventBattlePassViewModel.h"

#include <algorithm>
#include <utility>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

namespace game {

REGISTER(EventBattlePassViewModel);

namespace {

void ShowOwn(const Optional<Image>& image, const Sprite& own, const Sprite& usual) {
    if (image) image->SetSprite(own ? own : usual);
}

}  // namespace

void EventBattlePassViewModel::Created() {
    EventEntry::Created();
    if (_backgroundImage) _background = _backgroundImage->Sprite();
    if (_trayImage) _tray = _trayImage->Sprite();
    if (_fillImage) _fill = _fillImage->Sprite();
}

void EventBattlePassViewModel::ShowPictures() {
    const BattlePassTemplate& pass = Shown().Pass();
    if (std::exchange(_shownPass, pass.Name()) == pass.Name()) return;
    ShowOwn(_backgroundImage, pass.BattlePassBackground, _background);
    ShowOwn(_trayImage, pass.BattlePassTray, _tray);
    ShowOwn(_fillImage, pass.BattlePassFill, _fill);
    if (_iconImage) {
        _iconImage->SetSprite(pass.BattlePassIcon);
        _iconImage->SetActive(bool(pass.BattlePassIcon));
        _character->SetActive(!pass.BattlePassIcon);
    }
    if (_figure) _figure->Object().Destroy();
    _figure = Instantiate(pass.StoryCharacter, *_character).Need<Animator>();
    if (_neededIcon) _neededIcon->SetSprite(Icons::GetSpriteForItem(pass.NeededInventoryItemName));
}

void EventBattlePassViewModel::ShowWaiting(std::int32_t waiting) {
    EventEntry::ShowWaiting(waiting);
    _figure->SetBool("Happy", waiting > 0);
}

void EventBattlePassViewModel::Refresh() {
    EventEntry::Refresh();
    const BattlePassStep* step = Shown().CurrentStep();
    if (_progressSlider) {
        _progressSlider->SetValue(
            step ? std::min(1.0f, static_cast<float>(Shown().HeldAmount()) /
                                      static_cast<float>(step->NeededInventoryItemAmount))
                 : 1);
    }
    if (_rewardIcon) ShowNextGift(step);
}

/// Of the step, the first that everybody gets.
void EventBattlePassViewModel::ShowNextGift(const BattlePassStep* step) {
    const auto gifts = step ? step->BattlePassRewards : std::vector<BattlePassReward>();
    const auto next = std::ranges::find(gifts, BattlePassRewardType::Free, &BattlePassReward::RewardType);
    _rewardIcon->SetActive(next != gifts.end());
    if (next != gifts.end()) _rewardIcon->SetSprite(next->Icon());
}

/// With all steps done the bar stays full.
std::string EventBattlePassViewModel::Progress() const {
    const BattlePassStep* step = Shown().CurrentStep();
    if (!step) return {};
    return Loca::OutOf(Shown().HeldAmount(), step->NeededInventoryItemAmount);
}

}  // namespace game
