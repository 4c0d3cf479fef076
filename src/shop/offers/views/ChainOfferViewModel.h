#pragma once

#include "shop/offers/views/OfferViewModel.h"

namespace engine {
class Button;
}

namespace game {

class ChainStepView;

/// The next box of a chain on its shelf. Its button leads to all of them, in the offer's own popup.
class ChainOfferViewModel : public OfferViewModel {
 private:
    void Fill(const Shared<IOffer>& offer) override;

    Ref<ChainStepView> _step;
    Ref<Button> _lookButton;
    BOOST_DESCRIBE_CLASS(ChainOfferViewModel, (OfferViewModel), (), (), (_step, _lookButton))
};

}  // namespace game
