#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "shop/main/ShopService.h"

namespace engine {
class Text;
}

namespace game {

class CostButton;
class FlashSaleItemViewModel;
class VideoButton;

/// The flash sale on its shelf: what there is, how long it stays, and two ways to get other things sooner.
class MainShopFlashSale : public Component {
 public:
    void Created() override;

 private:
    void Refresh();
    void ShowTime();

    Ref<SceneObject> _container;
    Ref<Text> _description;
    Ref<VideoButton> _buttonVideo;
    Ref<CostButton> _buttonBuy;
    Template<FlashSaleItemViewModel> _flashSaleItemVMPrefab;
    BOOST_DESCRIBE_CLASS(MainShopFlashSale, (Component), (), (),
                         (_container, _description, _buttonVideo, _buttonBuy, _flashSaleItemVMPrefab))

    std::vector<FlashSaleItem> _shown;
    std::vector<Ref<FlashSaleItemViewModel>> _cards;  // one for each
};

}  // namespace game
