#include "app/rating/PopupRating.h"

#include "app/rating/AppRatingService.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupRating);

void PopupRating::Fill() {
    const BeautifyItem& reward = GetService<AppRatingService>().RatingReward();
    _rewardIcon->SetSprite(Icons::GetSpriteForItem(reward));
    _rewardAmountText->SetText(Loca::Number(reward.ItemAmount) + "x");
    _sliderRating->OnValueChanged.Add(this, &PopupRating::Choose);
    _rateButton->OnClicked.Add(this, &PopupRating::Rate);
    _rateButton->SetInteractable(false);
    ShowStars();
}

void PopupRating::Choose() {
    _rateButton->SetInteractable(true);
    ShowStars();
    const int stars = static_cast<int>(_sliderRating->Value());
    _face->SetSprite(_faces.at(stars - 1));
    FinishTweens(_face);
    Tween(_face).PunchScale({0.12f, 0.12f}, 0.4, 5);
    GetService<SoundService>().PlaySound("Effects", "Merge_" + std::to_string(stars));
}

void PopupRating::ShowStars() {
    double delay = 0;
    for (std::size_t i = 0; i < _stars.size(); ++i) {
        const bool isFull = _sliderRating->Value() >= static_cast<float>(i + 1);
        if (isFull == _stars[i]->Active()) continue;
        _stars[i]->SetActive(isFull);
        if (!isFull) continue;
        _stars[i]->SetLocalScale(0);
        Tween(_stars[i]).Wait(delay).Scale(1, 0.3, Ease::OutBack);
        delay += 0.05;
    }
}

void PopupRating::Rate() {
    _clickedRateButton = true;
    _rateButton->SetInteractable(false);
    SetInput(false);  // who closed it before they are back would miss the reward
    auto& rating = GetService<AppRatingService>();
    _sliderRating->Value() > 3.5f ? rating.ShowStore() : rating.SendToSupport();
}

void PopupRating::AppFocused(bool focused) {
    if (!focused || !_clickedRateButton || IsClosing()) return;
    if (GetService<AppRatingService>().CreditRatingReward(_rewardIcon->Position())) {
        GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    }
    Close();
}

}  // namespace game
