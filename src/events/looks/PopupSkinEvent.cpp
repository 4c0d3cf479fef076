#include "events/looks/PopupSkinEvent.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/looks/PopupSkinEventElement.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupSkinEvent);

void PopupSkinEvent::Fill() {
    auto& event = *Data().SkinEvent;
    const EventSkinTemplate& season = *event.CurrentTemplate();
    _titleText->SetText(Loca::Get("SkinEvent", "SkinEventStart_Title_" + season.Name()));
    _resourceText->SetText(Loca::Number(event.CurrentResourceAmount()));
    _resourceIcon->SetSprite(Icons::GetSpriteForItem(season.PartItem));
    _progressBar->SetValue(event.GetEventProgress());
    Instantiate(season.Scenery, *_scenery);
    Instantiate(season.Petals, *_petals);
    PopupSkinEventElement::ShowLook(season, *season.FinalReward, *_finalReward);
    AddRewards();
    AddElements();
    ShowTimeLeft();
    GetService<ProcessService>().OnTick.Add(this, &PopupSkinEvent::ShowTimeLeft);
    _playButton->OnClicked.Add(this, &PopupSkinEvent::Play);
}

void PopupSkinEvent::AddElements() {
    auto& event = *Data().SkinEvent;
    const Shared<const EventSkinTemplate> season = event.CurrentTemplate();
    std::vector<SkinElementTemplate> elements = season->ElementConfig;
    std::ranges::stable_sort(elements, {}, &SkinElementTemplate::Price);
    for (auto& element : elements) {
        if (event.AlreadyBought(element)) continue;
        auto& card = Instantiate(_elementPrefab, _looks->Content().Object());
        card.Setup(*season, element);
        card.OnClick.Add(this, [this, element, card = Ref(card)] { ClickOnBuy(element, *card); });
    }
    constexpr float TwoRows = 830, EdgeOfThird = 90;
    _looks->FitHeight(TwoRows + EdgeOfThird);
    _looks->SetActive(_looks->Content().Object().ChildCount() > 0);
}

/// On the bar, where so many looks are reached.
void PopupSkinEvent::AddRewards() {
    const EventSkinTemplate& season = *Data().SkinEvent->CurrentTemplate();
    const auto bought = static_cast<std::int32_t>(Data().SkinEvent->EventData().UnlockedSkinElements.size());
    for (auto& reward : season.Rewards) {
        if (reward.StepIndex <= bought) continue;
        auto& gift = Instantiate(_rewardPrefab, *_rewardContainer);
        const float place =
            static_cast<float>(reward.StepIndex) / static_cast<float>(season.ElementConfig.size()) - 0.5f;
        SceneObject& mark = gift.Object();
        mark.SetLocalPosition({place * _rewardContainer->Need<Area>().Size().x, 0});
        mark.Find("image")->Need<Image>().SetSprite(Icons::GetSpriteForItem(reward.RewardItem));
        mark.Find("amount/label")->Need<Text>().SetText("+" + Loca::Number(reward.RewardItem.ItemAmount));
        _gifts[reward.StepIndex] = gift;
    }
}

void PopupSkinEvent::ShowTimeLeft() {
    const DateTime end = Data().SkinEvent->EndDate();
    _timer->SetActive(end > App::Clock().UtcNow());
    _timerText->SetText(CountdownTo(end, 3));
}

void PopupSkinEvent::ClickOnBuy(const SkinElementTemplate& element, PopupSkinEventElement& card) {
    auto& event = *Data().SkinEvent;
    const float before = event.GetEventProgress();
    if (!event.BuySkin(element)) return;
    card.Celebrate();
    StartRoutine(ShowPurchase(before, element.Price));
}

/// The landmark has its new look already, behind this popup. Once it closes, the event unveils it.
Routine PopupSkinEvent::ShowPurchase(float progressBefore, std::int32_t price) {
    SetInput(false);
    auto& event = *Data().SkinEvent;
    const std::int32_t left = event.CurrentResourceAmount();
    Tween(*this)
        .Count(progressBefore, event.GetEventProgress(), _progressTimePerStep,
               {this, [this](float share) { _progressBar->SetValue(share); }}, Ease::InOutSine)
        .And()
        .Count(left + price, left, _progressTimePerStep,
               {this, [this](int amount) { _resourceText->SetText(Loca::Number(amount)); }}, Ease::InOutSine);
    co_await Seconds(_progressTimePerStep);
    if (event.GetEventProgress() < 1)
        co_await ShowGift(static_cast<std::int32_t>(event.EventData().UnlockedSkinElements.size()));
    co_await Seconds(0.4);
    Close();
}

/// The player has it already.
Routine PopupSkinEvent::ShowGift(std::int32_t step) {
    const Ref<Animation>* gift = _gifts.Find(step);
    if (!gift) co_return;
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    co_await Seconds((*gift)->Play());
}

void PopupSkinEvent::Play() { LeaveFor(GameState::MergeGrid); }

}  // namespace game
