#pragma once

#include <string>

#include "core/Engine.h"
#include "core/services/Service.h"
#include "engine/paint/Picture.h"
#include "shop/store/StoreProduct.h"

namespace game {

class BasePopup;

/// Tells the player what has become of a purchase with real money, and the game's makers where advert coins
/// are spent.
class PurchaseNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    void Failed(PurchaseFailureReason reason);
    Routine Thank();
    Routine Tell(std::string title, std::string text, Sprite picture = {});

    BOOST_DESCRIBE_CLASS(PurchaseNotices, (Service), (), (), ())

    Ref<BasePopup> _latest, _celebration;
};

}  // namespace game
