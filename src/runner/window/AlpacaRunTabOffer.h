#pragma once

#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "shop/store/ProductTemplate.h"
#include "ui/widgets/TabPage.h"

namespace engine {
class Animation;
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunItemViewModel;
class ProductButton;

/// The present of the day, and what is sold for the race.
class AlpacaRunTabOffer : public TabPage {
 public:
    void Created() override;

 private:
    void SetupFreeReward();
    void ClaimFreeReward();
    void ShowOffer();
    void PurchaseSuccess(const ProductTemplate& product);

    Ref<Text> _freeRewardTimer, _headerText, _diamondText;
    Ref<Button> _freeRewardButton;
    Ref<Animation> _freeRewardAnimation;
    Ref<SceneObject> _glow, _diamonds, _offerItemsContainer;
    Ref<Image> _freeRewardImage, _offerIconImage, _diamondIcon;
    Sprite _freeRewardSpriteClaim, _freeRewardSpriteDefault;  // before and after it is taken
    Ref<ProductButton> _buyButton;
    Template<AlpacaRunItemViewModel> _offerItemPrefab;
    BOOST_DESCRIBE_CLASS(AlpacaRunTabOffer, (TabPage), (), (),
                         (_freeRewardTimer, _headerText, _diamondText, _freeRewardButton,
                          _freeRewardAnimation, _glow, _diamonds, _offerItemsContainer, _freeRewardImage,
                          _offerIconImage, _diamondIcon, _freeRewardSpriteClaim, _freeRewardSpriteDefault,
                          _buyButton, _offerItemPrefab))
};

}  // namespace game
