#include "runner/popups/PopupAlpacaRunBoosterItems.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "runner/popups/AlpacaRunBoosterItemPurchase.h"

namespace game {

REGISTER(PopupAlpacaRunBoosterItems);

void PopupAlpacaRunBoosterItems::Fill() {
    for (auto booster : BoosterItems) {
        auto& row = Instantiate(_boosterItemPrefab, *_boosterItemsContainer);
        row.Object().SetName(NameOf(booster));
        row.Setup(booster);
    }
}

}  // namespace game
