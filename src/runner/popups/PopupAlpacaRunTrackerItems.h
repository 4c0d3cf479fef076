#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "runner/event/CollectibleItem.h"
#include "ui/popup/Popup.h"

namespace game {

class AlpacaRunAlbumItem;

struct PopupDataAlpacaRunTrackerItems {
    std::vector<Shared<const CollectibleItem>> Items;
};

/// Asks which find the Tracker is to bring, the rarest first. It only tells what was chosen.
class PopupAlpacaRunTrackerItems : public Popup<PopupDataAlpacaRunTrackerItems> {
 public:
    Signal<const Shared<const CollectibleItem>&> OnItemSubmit;

 private:
    void Fill() override;
    void SelectItem(AlpacaRunAlbumItem& cell);
    void SubmitItem();

    Ref<SceneObject> _items, _nothing;
    Ref<Button> _submitButton;
    Template<AlpacaRunAlbumItem> _itemPrefab;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunTrackerItems, (BasePopup), (), (),
                         (_items, _nothing, _submitButton, _itemPrefab))

    Ref<AlpacaRunAlbumItem> _selectedItem;
};

}  // namespace game
