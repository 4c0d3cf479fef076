#include "animals/feeding/AnimalViewPuzzleEntry.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AnimalViewPuzzleEntry);

void AnimalViewPuzzleEntry::Setup(const AnimalPuzzleData& piece) {
    _piece = piece;
    _iconImage->SetSprite(
        Icons::GetSpriteForItem(piece.AnimalPuzzleItemIdentifier, piece.AnimalPuzzleItemSprite));
    _selectButton->OnClicked.Add(this, [this] { OnSelect.Raise(*this); });
    SetSelected(false);
    Refresh();
}

Sprite AnimalViewPuzzleEntry::Icon() const { return _iconImage->Sprite(); }

std::int32_t AnimalViewPuzzleEntry::Left() const {
    return std::max(
        0, GetService<InventoryService>().GetInventoryItemStackableAmount(_piece.AnimalPuzzleItemIdentifier) -
               _flying);
}

void AnimalViewPuzzleEntry::Refresh() {
    _amountText->SetText(Loca::Number(Left()));
    _emptyObject->SetActive(Left() == 0);
}

void AnimalViewPuzzleEntry::SetSelected(bool isSelected) { _selectObject->SetActive(isSelected); }

}  // namespace game
