#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "shop/offers/OfferDuration.h"
#include "shop/offers/OfferItem.h"
#include "shop/offers/OfferType.h"

namespace game {

/// What authors say of an offer of any kind: when it comes, and where it is seen. The kinds add what is in
/// it. Its key is the offer's identifier in saves, and the key of its name in the table "Shop".
struct BaseOfferData : Asset {
    std::string OfferUnlockStatisticName;  // nobody is offered it before that has been counted so often
    std::int32_t OfferUnlockStatisticAmount = 0;
    game::OfferDuration OfferDuration;
    std::int32_t MaxActivationAmount = 0;  // how often it comes; 0: again and again

    OrNone<Template<SceneObject>> OfferPrefab;  // what shows it in the shop; without one it isn't there
    std::int32_t Layer = 0;                     // its place in the shop, counted from the top

    OrNone<Template<SceneObject>> PopupPrefab;  // a popup of its own, opened with `PopupDataOffer`
    /// It opens by itself when the offer begins, and at each start while it lasts.
    bool ShowPopupOnActivation = false;
    OrNone<Sprite> IconSprite;  // of the button beside the park that opens it; none: there is no button
    BOOST_DESCRIBE_CLASS(BaseOfferData, (Asset),
                         (OfferUnlockStatisticName, OfferUnlockStatisticAmount, OfferDuration,
                          MaxActivationAmount, OfferPrefab, Layer, PopupPrefab, ShowPopupOnActivation,
                          IconSprite),
                         (), ())

    const std::string& OfferId() const { return Name(); }
    virtual game::OfferType OfferType() const { return game::OfferType::None; }
    /// All prices that it asks for its goods.
    virtual std::vector<const OfferPrice*> Prices() const { return {}; }
    bool HasMaxActivationAmount() const { return MaxActivationAmount > 0; }
    bool IsUnlocked() const;
    /// To the player it never ends.
    bool BeginsAgainAtOnce() const;

    virtual ~BaseOfferData() = default;
    void CheckContent() const;
};

}  // namespace game
