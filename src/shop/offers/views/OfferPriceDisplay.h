#pragma once

#include "engine/scene/Component.h"
#include "shop/offers/OfferPrice.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Shows a price, whatever is paid: things that the player has, money, an advert, or nothing. It waits for
/// the store, which knows prices in the player's money, and for the advert, by itself. The prefab of its name
/// is one.
class OfferPriceDisplay : public Component {
 public:
    void SetPrice(const OfferPrice& price);
    /// Where that takes longer, dots move in place of a price in money.
    void SetPaying(bool isPaying);

    void Created() override;

 private:
    void Refresh();
    std::string Words() const;

    Ref<Image> _icon;
    Ref<SceneObject> _loading;
    Ref<Text> _label;
    BOOST_DESCRIBE_CLASS(OfferPriceDisplay, (Component), (), (), (_icon, _loading, _label))

    std::optional<OfferPrice> _price;
    bool _isPaying = false;
};

}  // namespace game
