#include "trials/OpensRace.h"

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/PopupAlpacaRun.h"
#include "trials/EventSwitches.h"
#include "trials/StartsRun.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(OpensRace);

void OpensRace::Created() {
    Need<Button>().OnClicked.Add(this, &OpensRace::Open);
    GetService<EventService>().OnEventStarted.Add(this, &OpensRace::FillAlbum);
    GetService<PopupService>().OnPopupOpened.Add(this, &OpensRace::AddButtons);
}

void OpensRace::Open() {
    if (TheRace().IsInRun()) return;
    if (_run) _run->Stop();
    if (GetService<EventService>().IsActive(TheRace())) return TheRace().OpenEventPopup();
    GetService<EventSwitches>().Offer(TheRace().EventSettings().Identifier());
}

void OpensRace::FillAlbum(const IEvent&) {
    auto& album = TheRace().EventData().UnlockedItems;
    bool isPaid = false;
    for (std::size_t i = 0; i < TheRace().CollectibleItems().size(); i += 2) {
        auto& item = *TheRace().CollectibleItems()[i];
        album[item.Category][item.Identifier()] = std::exchange(isPaid, !isPaid);
    }
    CreditEventItem(EventAlpacaRun::UpgradeCurrencyItemId, 700);
    CreditEventItem(GetItemId(BoosterItem::Scanner), 2);
    CreditEventItem(GetItemId(BoosterItem::Tracker), 1);
}

void OpensRace::AddButtons(BasePopup& popup) {
    if (!dynamic_cast<PopupAlpacaRun*>(&popup)) return;
    Instantiate(_developerButtons, *popup.Object().Find("startPage"));
    // There is nothing else here to return to.
    popup.OnClose.Add(this, [this] {
        if (_run && !TheRace().IsInRun()) _run->Begin();
    });
}

}  // namespace game
