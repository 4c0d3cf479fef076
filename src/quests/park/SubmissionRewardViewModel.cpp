#include "quests/park/SubmissionRewardViewModel.h"

#include "core/items/Icons.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(SubmissionRewardViewModel);

void SubmissionRewardViewModel::SetData(const CountedItem& payout, std::size_t actualSubmissionIndex) {
    const std::size_t place = Object().SiblingIndex();
    const bool isDone = place < actualSubmissionIndex, isCurrent = place == actualSubmissionIndex;
    _imageIcon->SetSprite(Icons::GetSpriteForItem(payout));
    _imageIndicator->SetSprite(isDone || isCurrent ? _spriteActive : _spriteInactive);
    _imageIndicator->Object().SetLocalScale(isCurrent ? 1.5f : 1);
    _imageMarker->SetSprite(isDone ? _spriteCheck : _spriteLocked);
    _imageMarker->SetActive(!isCurrent);
    _glitterEffect->SetActive(isCurrent);
}

}  // namespace game
