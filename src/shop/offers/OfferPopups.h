#pragma once

#include <vector>

#include "core/services/Service.h"
#include "shop/offers/IOffer.h"

namespace game {

/// Shows offers that begin in popups, one after another, where their authors want that. Those that go on
/// since an earlier game are shown as soon as the store can be reached.
class OfferPopups : public Service {
 public:
    void AllRegistered() override;

 private:
    void Begin();
    void ShowActive();
    void Show(const Shared<IOffer>& offer);

    BOOST_DESCRIBE_CLASS(OfferPopups, (Service), (), (), ())

    std::vector<Shared<IOffer>> _shown;  // in this game; none is repeated once the store can be reached
};

}  // namespace game
