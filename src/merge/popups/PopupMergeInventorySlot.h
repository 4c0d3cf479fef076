#pragma once

#include "engine/scene/Component.h"
#include "merge/inventory/MergeInventorySlot.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class PriceButton;

/// A slot in the storage's popup. A tap on the thing in it puts that back on the board.
class PopupMergeInventorySlot : public Component {
 public:
    void SetData(Shared<MergeInventorySlot> slot);
    const MergeInventorySlot& Slot() const { return *_slot; }
    /// Shows the slot as it is now. A closed one may be for sale.
    void Refresh(bool isForSale);

 private:
    void Place();
    void Bought();

    Ref<Button> _btnPlace;
    Ref<Image> _icon;
    Ref<PriceButton> _btnBuy;
    Ref<SceneObject> _locked;
    BOOST_DESCRIBE_CLASS(PopupMergeInventorySlot, (Component), (), (), (_btnPlace, _icon, _btnBuy, _locked))

    Shared<MergeInventorySlot> _slot;
};

}  // namespace game
