#include "runner/window/AlpacaRunAlbumItemGroup.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/AlpacaRunAlbumItem.h"

namespace game {

REGISTER(AlpacaRunAlbumItemGroup);

void AlpacaRunAlbumItemGroup::Setup(const EventAlpacaRun& event, const std::string& name,
                                    const std::vector<Shared<const CollectibleItem>>& items) {
    _groupName->SetText(name);
    for (auto& item : items) {
        auto& sticker = Instantiate(_itemPrefab, *_itemsContainer);
        sticker.Object().SetName("sticker" + item->Identifier());
        sticker.SetItem(item);
        if (!event.IsItemUnlocked(*item)) {
            sticker.SetToLocked();
            continue;
        }
        const bool isOfAnother =
            item->FavouriteOf && item->FavouriteOf->Identifier() != event.EventData().LastSelectedAnimal;
        if (isOfAnother) sticker.SetAnimalMismatch();
        _unlockedAlbumItems.emplace_back(sticker);
    }
}

}  // namespace game
