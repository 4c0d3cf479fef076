#pragma once

#include "engine/scene/Template.h"
#include "merge/popups/BoardSheet.h"
#include "ui/popup/Popup.h"

namespace game {

class PopupMergeInventorySlot;

/// The storage, opened by its button beside the board: what lies in its slots, and what the next one costs.
class PopupMergeInventory : public Popup<> {
 public:
    PopupManner Manner() const override {
        PopupManner manner = BoardSheet();
        manner.CloseClip = "Sheet_CloseWithPurse";
        return manner;
    }

 private:
    void Fill() override;
    void Refresh();

    Ref<SceneObject> _slots;
    Template<PopupMergeInventorySlot> _slotPrefab;
    BOOST_DESCRIBE_CLASS(PopupMergeInventory, (BasePopup), (), (), (_slots, _slotPrefab))
};

}  // namespace game
