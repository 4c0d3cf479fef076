#pragma once

#include "core/services/Service.h"

namespace game {

/// Tells the player what has become of a purchase with real money.
class PurchaseNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(PurchaseNotices, (Service), (), (), ())
};

}  // namespace game
