#pragma once

#include "core/services/Service.h"
#include "shop/IOffer.h"

namespace game {

/// Shows offers that begin in popups, one after another, where their authors want that.
class OfferPopups : public Service {
 public:
    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(OfferPopups, (Service), (), (), ())
};

}  // namespace game
