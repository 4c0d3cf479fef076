#include "shop/starterpack/StarterpackPartViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/views/ChainStepView.h"
#include "shop/offers/views/OfferBuyButton.h"
#include "shop/offers/views/OfferItemsRow.h"
#include "ui/effects/EffectService.h"

namespace game {

REGISTER(StarterpackPartViewModel);

void StarterpackPartViewModel::Show(const Shared<ChainOffer>& chain, std::int32_t index) {
    const ChainOfferEntry& step = *chain->Entry(index);
    const bool isLocked = index > chain->ActualOfferIndex();
    _step->Show(step);
    _buyButton->Sell(chain, step.OfferPrice);
    _buyButton->SetLocked(isLocked);
    _lid->PoseAt(isLocked ? 0 : _lid->Length());
}

void StarterpackPartViewModel::LetItemsFly() { _step->Items().LetFly(); }

float StarterpackPartViewModel::AnimateLockBreak() {
    _buyButton->SetLocked(false);
    GetService<EffectService>().StartCanvasEffect("Effect_GoldExplode_UI",
                                                  {.StartPosition = _lock->Position(), .Duration = 0.5});
    return _lid->Play();
}

}  // namespace game
