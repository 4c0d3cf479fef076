#include "runner/popups/PopupAlpacaRunFinished.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "runner/popups/AlpacaRunCollectedItem.h"
#include "ui/flights/RewardFlights.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupAlpacaRunFinished);

namespace {

constexpr double BetweenItems = 0.1;   // seconds
constexpr double FlightSeconds = 0.9;  // until the first one lands

void CountUp(const Ref<Text>& total, std::int32_t to, double seconds) {
    Tween(total)
        .Wait(FlightSeconds)
        .Count(0, to, seconds, {&*total, [total](int number) { total->SetText(Loca::Number(number)); }},
               Ease::Linear);
}

}  // namespace

/// It counts as closed at the tap: what the player has seen is credited at once.
PopupManner PopupAlpacaRunFinished::Manner() const {
    return {.OpenClip = "MergeMadness_Popup_Open",
            .OpenSeconds = 0.3,
            .ClosedBeforeClip = true,
            .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
}

void PopupAlpacaRunFinished::Fill() {
    const RunHaul& haul = Data().Haul;
    _distanceText->SetText(Loca::Metres(Data().PlayerDistance) + " / " +
                           Loca::Metres(Data().PlayerMaxDistance));
    _nothing->SetActive(haul.Collected.empty());
    // Why the finds don't count; with none it makes no difference.
    _justForFun->SetActive(!haul.Counts && !haul.IsLate && !haul.Collected.empty());
    _tooLate->SetActive(haul.IsLate && !haul.Collected.empty());
    for (auto& collected : haul.Collected) {
        auto& item = Instantiate(_collectedItemPrefab, *_collectedItemsContainer);
        item.Setup(collected, Contains(haul.NewItems, collected.Item));
        _collectedItems.push_back(item);
    }
    _finds->SetActive(!haul.Collected.empty());
    constexpr float SixRows = 1650;  // as a long run fills: what flies doesn't go along when the list scrolls
    _finds->FitHeight(SixRows);
}

Routine PopupAlpacaRunFinished::Opening() {
    co_await Popup::Opening();
    StartRoutine(AddUp());
}

Routine PopupAlpacaRunFinished::AddUp() {
    const double seconds = BetweenItems * static_cast<double>(_collectedItems.size());
    CountUp(_scoreText, Data().Haul.Score, seconds);
    CountUp(_currencyText, Data().Haul.UpgradeCurrency, seconds);
    for (std::size_t i = 0; i < _collectedItems.size(); ++i) {
        constexpr std::size_t Ahead = 4;  // about a row, so that each is in view when its turn comes
        _finds->Reveal(*_collectedItems[std::min(i + Ahead, _collectedItems.size() - 1)]->Object().Area());
        _collectedItems[i]->StartFadeInAnimation();
        FlyToTotals(*_collectedItems[i]);
        // As it sounded on the way.
        const std::int32_t stars = GetValue(Data().Haul.Collected[i].Item->Rarity);
        GetService<SoundService>().PlaySound("Effects", "Run_Find_" + std::to_string(stars),
                                             {.Volume = 0.5f});
        co_await Seconds(BetweenItems);
    }
}

void PopupAlpacaRunFinished::FlyToTotals(const AlpacaRunCollectedItem& item) {
    for (auto& icon : {_scoreIcon, _currencyIcon})
        GetService<RewardFlights>().CollectEventItem(icon->Sprite(), 1, item.Position(), icon->Object());
}

}  // namespace game
