#pragma once

#include "core/Engine.h"
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

struct ProductTemplate;
struct StoreProduct;

/// What players let become of a payment in the trial store.
enum class TrialPayment { Paid, Refused, NeedsPermission, CalledOff };

/// Where players pay in the trial store: it says plainly that nothing is charged, and lets them see what else
/// can happen to a payment. It lies over everything, and goes with the first choice.
class TrialStoreSheet : public Component {
 public:
    void Show(const ProductTemplate& product, const StoreProduct& price, Callback<TrialPayment> chosen);

    void Created() override;

 private:
    void Choose(TrialPayment payment);
    Routine Leave();

    Ref<Image> _picture;
    Ref<Text> _name, _price;
    Ref<Button> _payButton, _refuseButton, _askButton, _closeButton;
    BOOST_DESCRIBE_CLASS(TrialStoreSheet, (Component), (), (),
                         (_picture, _name, _price, _payButton, _refuseButton, _askButton, _closeButton))

    Callback<TrialPayment> _chosen;
};

}  // namespace game
