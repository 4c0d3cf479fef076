#include "events/pass/BattlePassStepEntry.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/pass/BattlePassStepRewardEntry.h"
#include "events/pass/EventBattlePass.h"

namespace game {

REGISTER(BattlePassStepEntry);

void BattlePassStepEntry::Setup(EventBattlePass& event, std::int32_t index) {
    _event = event;
    _index = index;
    _progressTitleText->SetText(Loca::Number(index + 1));
    _progressIcon->SetSprite(Icons::GetSpriteForItem(event.Pass().NeededInventoryItemName));
    _way->SetActive(static_cast<std::size_t>(index) + 1 < event.Steps().size());
    AddGifts();
}

void BattlePassStepEntry::AddGifts() {
    for (auto& reward : _event->Steps()[_index].BattlePassRewards) {
        const bool isFree = reward.RewardType == BattlePassRewardType::Free;
        auto& gift = Instantiate(isFree ? _freePrefab : _premiumPrefab, isFree ? *_free : *_premium);
        gift.Setup(*_event, _index, static_cast<std::int32_t>(_gifts.size()));
        gift.OnSceneBegins.Add(this, [this] { OnSceneBegins.Raise(); });
        _gifts.push_back(gift);
    }
    const std::size_t most = std::max({_free->ChildCount(), _premium->ChildCount(), std::size_t{1}});
    Area& area = Need<Area>();
    area.SetSize({area.Size().x, area.Size().y * static_cast<float>(most)});
}

void BattlePassStepEntry::Refresh(std::int32_t heldAmount) {
    const std::int32_t current = _event->EventData().BattlePassStepIndex;
    _dotImage->SetSprite(_index < current ? _dotReached : _index == current ? _dotNext : _dotAhead);
    _dotImage->SetNativeSize();
    _filledWay->SetActive(_index < current);
    _purse->SetActive(_index == current);
    const std::int32_t cost = _event->Steps()[_index].NeededInventoryItemAmount;
    _progressText->SetText(Loca::OutOf(heldAmount, cost));
    _progressSlider->SetValue(std::min(1.0f, static_cast<float>(heldAmount) / static_cast<float>(cost)));
    for (auto& gift : _gifts) gift->Refresh();
}

void BattlePassStepEntry::Receive(std::int32_t heldAmount) {
    Refresh(heldAmount);
    Tween(*_progressIcon).PunchScale({0.3f, 0.3f}, 0.25, 4);
}

void BattlePassStepEntry::Celebrate() {
    _sparks->Play();
    Tween(*_dotImage).PunchScale({0.4f, 0.4f}, 0.5, 4);
}

bool BattlePassStepEntry::HasGift() const { return !_event->ClaimableRewards(_index).empty(); }

}  // namespace game
