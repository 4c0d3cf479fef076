#pragma once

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
    Ref<SceneObject> _diamonds, _offerItemsContainer;
    Ref<Image> _offerIconImage;
    Ref<ProductButton> _buyButton;
    Template<AlpacaRunItemViewModel> _offerItemPrefab;
    BOOST_DESCRIBE_CLASS(AlpacaRunTabOffer, (TabPage), (), (),
                         (_freeRewardTimer, _headerText, _diamondText, _freeRewardButton,
                          _freeRewardAnimation, _diamonds, _offerItemsContainer, _offerIconImage, _buyButton,
                          _offerItemPrefab))
};

}  // namespace game
