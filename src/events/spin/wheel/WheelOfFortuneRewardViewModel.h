#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "events/spin/wheel/WheelOfFortuneTemplate.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A segment of the wheel. How rare its prize is tells the colour of the amount.
class WheelOfFortuneRewardViewModel : public Component {
 public:
    void Setup(const WheelOfFortuneRewardTemplate& reward, std::int32_t bet);
    /// It has been hit.
    void PlayGlow();
    const Image& RewardIcon() const { return *_rewardIcon; }

 private:
    Ref<Image> _rarityBanner, _rewardIcon;
    Ref<Text> _amountTxt;
    Ref<SceneObject> _glow;
    std::vector<Sprite> _bannerSprites;  // for each rarity
    BOOST_DESCRIBE_CLASS(WheelOfFortuneRewardViewModel, (Component), (), (),
                         (_rarityBanner, _rewardIcon, _amountTxt, _glow, _bannerSprites))
};

}  // namespace game
