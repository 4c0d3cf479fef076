#pragma once

#include "core/Engine.h"
#include "engine/scene/Template.h"
#include "shop/offers/OfferType.h"

namespace game {

/// What authors say of an offer.
class IOfferData {
 public:
    virtual ~IOfferData() = default;

    virtual game::OfferType OfferType() const = 0;
};

/// An offer that can have a popup of its own.
class IOfferDataPopupSideEntry : public virtual IOfferData {
 public:
    /// The popup opens by itself when the offer begins.
    virtual bool ShowPopupOnActivation() const = 0;
    virtual Template<SceneObject> PopupPrefab() const = 0;
};

}  // namespace game
