#include "runner/popups/AlpacaRunCollectedItem.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Group.h"

namespace game {

REGISTER(AlpacaRunCollectedItem);

void AlpacaRunCollectedItem::Setup(const CollectedItem& collected, bool isNew) {
    auto& [item, count] = collected;
    _itemImage->SetSprite(item->ItemImage);
    _rarityIcon->SetSprite(GetIcon(item->Rarity));
    _countText->SetText("x" + Loca::Number(count));
    _scoreText->SetText(Loca::Number(item->GetScore()));
    _upgradeCurrencyText->SetText(Loca::Number(item->GetUpgradeCurrency()));
    _newMark->SetActive(isNew);
    Need<Group>().SetAlpha(0);
}

void AlpacaRunCollectedItem::StartFadeInAnimation() { Need<Animation>().Play(); }

}  // namespace game
