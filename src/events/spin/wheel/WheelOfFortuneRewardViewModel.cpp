#include "events/spin/wheel/WheelOfFortuneRewardViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(WheelOfFortuneRewardViewModel);

void WheelOfFortuneRewardViewModel::Setup(const WheelOfFortuneRewardTemplate& reward, std::int32_t bet) {
    _rarityBanner->SetSprite(_bannerSprites.at(static_cast<std::size_t>(reward.RewardRarity)));
    _rewardIcon->SetSprite(reward.Icon());
    _amountTxt->SetText(Loca::Number(reward.Item.ItemAmount * bet) + "x");
    _glow->SetActive(false);
}

void WheelOfFortuneRewardViewModel::PlayGlow() { _glow->SetActive(true); }

}  // namespace game
