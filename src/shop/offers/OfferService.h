#pragma once

#include <string>

#include "core/services/InitializableService.h"
#include "engine/base/Map.h"
#include "shop/offers/IOffer.h"

namespace game {

/// Offers that come and go, of things that players may like.
class OfferService : public InitializableService {
 public:
    Signal<const Shared<IOffer>&> OnOfferActivate;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// All offers by their identifiers, also those that are not active.
    const Map<std::string, Shared<IOffer>>& Offers() const { return _offers; }
    void SetOffer(const std::string& identifier, Shared<IOffer> offer) {
        _offers[identifier] = std::move(offer);
    }

 private:
    Map<std::string, Shared<IOffer>> _offers;

    BOOST_DESCRIBE_CLASS(OfferService, (InitializableService), (), (), ())
};

}  // namespace game
