#pragma once

#include <string>

#include "core/services/InitializableService.h"

namespace game {

/// Shows adverts that players choose to watch for a reward.
class AdMediationService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// An advert coin was spent in place of watching.
    Signal<const std::string& /*placement*/> OnAdCoinUsed;

 private:
    BOOST_DESCRIBE_CLASS(AdMediationService, (InitializableService), (), (), ())
};

}  // namespace game
