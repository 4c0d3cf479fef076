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

namespace {

void ShowOwn(const Optional<Image>& image, const Sprite& own) {
    if (image && own) image->SetSprite(own);
}

}  // namespace

void EventBattlePassViewModel::ShowPictures() {
    if (_figure) return;
    const BattlePassTemplate& pass = Shown().Pass();
    ShowOwn(_backgroundImage, pass.BattlePassBackground);
    ShowOwn(_trayImage, pass.BattlePassTray);
    ShowOwn(_fillImage, pass.BattlePassFill);
    if (_iconImage) {
        _iconImage->SetSprite(pass.BattlePassIcon);
        _iconImage->SetActive(bool(pass.BattlePassIcon));
        _character->SetActive(!pass.BattlePassIcon);
    }
    _figure = Instantiate(pass.StoryCharacter, *_character);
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
