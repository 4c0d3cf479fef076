#pragma once

#include "core/services/InitializableService.h"

namespace game {

class IOffer;

/// Offers that come and go, of things that players may like.
class OfferService : public InitializableService {
 public:
    Signal<IOffer&> OnOfferActivate;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(OfferService, (InitializableService), (), (), ())
};

}  // namespace game
