#include "park/popups/LevelUpRewardEntry.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(LevelUpRewardEntry);

void LevelUpRewardEntry::Setup(const std::string& text, const Sprite& icon) {
    _rewardText->SetText(text);
    _rewardIcon->SetSprite(icon);
}

void LevelUpRewardEntry::Setup(const BeautifyItem& reward) {
    Setup(Loca::Number(reward.ItemAmount), Icons::GetSpriteForItem(reward));
}

void LevelUpRewardEntry::Hide() { _contentObject->SetLocalScale(0); }

void LevelUpRewardEntry::PopIn() {
    _contentObject->SetLocalScale(0.7f);
    Tween(_contentObject).Scale(1.3f, 0.15).Scale(0.8f, 0.15).Scale(1, 0.15);
}

}  // namespace game
