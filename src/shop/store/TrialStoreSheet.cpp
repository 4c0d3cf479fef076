#include "shop/store/TrialStoreSheet.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/store/ProductTemplate.h"
#include "shop/store/StoreProduct.h"

namespace game {

REGISTER(TrialStoreSheet);

void TrialStoreSheet::Created() {
    _payButton->OnClicked.Add(this, [this] { Choose(TrialPayment::Paid); });
    _refuseButton->OnClicked.Add(this, [this] { Choose(TrialPayment::Refused); });
    _askButton->OnClicked.Add(this, [this] { Choose(TrialPayment::NeedsPermission); });
    _closeButton->OnClicked.Add(this, [this] { Choose(TrialPayment::CalledOff); });
}

void TrialStoreSheet::Show(const ProductTemplate& product, const StoreProduct& price,
                           Callback<TrialPayment> chosen) {
    _picture->SetSprite(product.Icon);
    _name->SetText(Loca::Get("Products", product.ProductId));
    _price->SetText(price.PriceText);
    _chosen = std::move(chosen);
}

void TrialStoreSheet::Choose(TrialPayment payment) {
    Need<Group>().SetInteractable(false);
    StartRoutine(Leave());
    std::exchange(_chosen, {})(payment);
}

Routine TrialStoreSheet::Leave() {
    co_await Seconds(Need<Animation>().Play("TrialStore_Close"));
    Object().Destroy();
}

}  // namespace game
