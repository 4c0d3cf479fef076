#pragma once

#include "engine/scene/Component.h"
#include "shop/offers/IOffer.h"

namespace game {

/// Shows one offer on a shelf of the shop; the offer's `OfferPrefab` has one. There is one for each kind, and
/// it sells by itself. The shop makes a new one when the offer begins anew.
class OfferViewModel : public Component {
 public:
    void Setup(const Shared<IOffer>& offer);

 protected:
    /// Shows what is in it.
    virtual void Fill(const Shared<IOffer>& offer) = 0;

 private:
    BOOST_DESCRIBE_CLASS(OfferViewModel, (Component), (), (), ())
};

}  // namespace game
