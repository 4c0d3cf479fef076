#include "runner/window/AlpacaRunAlbumItem.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AlpacaRunAlbumItem);

namespace {

constexpr float Pale = 0.5f;

}  // namespace

void AlpacaRunAlbumItem::SetItem(Shared<const CollectibleItem> item) {
    _item = std::move(item);
    _card->SetSprite(_cards.At(_item->Rarity));
    _itemRarityIcon->SetSprite(GetIcon(_item->Rarity));
    _itemImage->SetSprite(_item->ItemImage);
    _dropShadow->SetSprite(_item->ItemImage);
    _dropShadow->SetActive(true);
    _lockedDistance->SetActive(false);
    _rewardIndicator->SetActive(!_rewardClaimed);
}

void AlpacaRunAlbumItem::SetRewardClaimed(bool claimed) {
    _rewardClaimed = claimed;
    _rewardIndicator->SetActive(!claimed);
}

void AlpacaRunAlbumItem::SetToLocked() {
    _card->SetSprite(_lockedCard);
    _itemImage->SetSprite(_lockedImage);
    _dropShadow->SetActive(false);
    _rewardIndicator->SetActive(false);
    _lockedDistance->SetText(Loca::Metres(_item->MinDistance));
    _lockedDistance->SetActive(true);
    ItemButton().SetInteractable(false);
    SetAnimalMismatch();
}

void AlpacaRunAlbumItem::SetAnimalMismatch() { Need<Group>().SetAlpha(Pale); }
void AlpacaRunAlbumItem::SetAnimalMatch() { Need<Group>().SetAlpha(1); }

}  // namespace game
