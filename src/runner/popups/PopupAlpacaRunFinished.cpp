#include "runner/popups/PopupAlpacaRunFinished.h"

#include "core/localization/Loca.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "runner/popups/AlpacaRunCollectedItem.h"

namespace game {

REGISTER(PopupAlpacaRunFinished);

PopupManner PopupAlpacaRunFinished::Manner() const {
    return {.Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
}

void PopupAlpacaRunFinished::Fill() {
    auto& haul = Data().Haul;
    _distanceText->SetText(Loca::Number(Data().PlayerDistance) + "m / " +
                           Loca::Number(Data().PlayerMaxDistance) + "m");
    _scoreText->SetText(Loca::Number(haul.Score));
    _currencyText->SetText(Loca::Number(haul.UpgradeCurrency));
    _nothingText->SetActive(haul.Collected.empty());
    for (auto& collected : haul.Collected) {
        auto& item = Instantiate(_collectedItemPrefab, *_collectedItemsContainer);
        item.Setup(collected, Contains(haul.NewItems, collected.Item));
        _collectedItems.push_back(item);
    }
}

Routine PopupAlpacaRunFinished::Opening() {
    co_await Popup::Opening();
    for (auto& item : _collectedItems) {
        item->StartFadeInAnimation();
        co_await Seconds(0.1);
    }
}

}  // namespace game
