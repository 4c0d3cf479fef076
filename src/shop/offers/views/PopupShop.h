#pragma once

#include "engine/base/Map.h"
#include "shop/main/ShopFront.h"
#include "shop/offers/IOffer.h"
#include "ui/popup/Popup.h"

namespace engine {
class ScrollView;
}

namespace game {

class OfferViewModel;

struct PopupDataShop {
    std::string FocusOfferId;  // an offer that the player is led to
    // Those that it has; all where neither says anything.
    std::vector<std::string> OfferIds;
    std::vector<OfferType> OfferTypes;
};

/// The shop: a shelf for each offer that is there now, or for some of them, in the order that their authors
/// chose, and below them the bundles that are always there. Offers come and go while it is open.
class PopupShop : public Popup<PopupDataShop> {
 public:
    PopupManner Manner() const override { return ShopFrontManner(); }

 private:
    void Fill() override;
    Routine Opening() override;
    bool Has(const BaseOfferData& offer) const;
    void Add(const Shared<IOffer>& offer);
    void Hide(const Shared<IOffer>& offer);

    Ref<ScrollView> _list;
    Ref<SceneObject> _shelves, _bundles;
    BOOST_DESCRIBE_CLASS(PopupShop, (BasePopup), (), (), (_list, _shelves, _bundles))

    Map<std::string, Ref<OfferViewModel>> _views;  // also of offers that have ended meanwhile
};

}  // namespace game
