#include "events/spin/PopupSpinMachine.h"

#include "core/GameManager.h"
#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "events/spin/PopupSpinEventConfirmEnd.h"
#include "events/spin/SpinBets.h"
#include "events/spin/SpinFillBar.h"
#include "events/spin/SpinLook.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/PriceDisplay.h"
#include "ui/sound/SoundService.h"

namespace game {

namespace {

void OpenShop() { GameManager::Instance->OpenShopPopup("DiamondBundles"); }

}  // namespace

void PopupSpinMachine::Fill() {
    _leaveButton->OnClicked.Remove(static_cast<BasePopup*>(this), &BasePopup::Close);  // not without a word
    _leaveButton->OnClicked.Add(this, &PopupSpinMachine::Leave);
    _premiumButton->OnClicked.Add(this, OpenShop);
    _premiumIcon->SetSprite(Icons::GetSpriteForItem(SpinEvent().Side(SpinKind::Premium).TurnItem));
    _bets->OnBetChosen.Add(this, &PopupSpinMachine::Refresh);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &PopupSpinMachine::Refresh);
    GetService<PopupService>().OnPopupClosed.Add(this, &PopupSpinMachine::Refresh);
    ShowKind(SpinEvent().NextKind());
    Refresh();
}

std::int32_t PopupSpinMachine::Bet() const { return _bets->Bet(); }

bool PopupSpinMachine::IsPart(const EventItem& prize) const {
    return prize.ItemIdentifier == SpinEvent().Side(_kind).PartItem;
}

bool PopupSpinMachine::CanSpin() {
    if (_isSpinning || IsClosing()) return false;
    Refresh();
    if (SpinEvent().TurnsLeft(_kind) > 0) return true;
    _kind == SpinKind::Normal ? _fillBar->Collect() : OpenShop();
    return false;
}

Routine PopupSpinMachine::ShowParts() {
    _fillBar->Show(SpinEvent(), _kind);
    if (SpinEvent().NextKind() != _kind) co_await Seconds(0.8);
}

void PopupSpinMachine::PlaySound(const std::string& name) {
    GetService<SoundService>().PlaySound("Effects", name);
}

void PopupSpinMachine::SetSpinning(bool is) {
    _isSpinning = is;
    _leaveButton->SetInteractable(!is);
    _fillBar->SetInteractable(!is);
    if (is) _bets->Hold();
    Refresh();
}

/// It only goes over to diamonds, or back, before the player's eyes, and not behind what it has brought.
void PopupSpinMachine::Refresh() {
    ShowTurns();
    if (_isSpinning) return;
    const bool isSeen = GetService<PopupService>().IsUppermost(*this);
    if (const SpinKind kind = SpinEvent().NextKind(); kind != _kind && isSeen) {
        ShowKind(kind);
        ShowTurns();
        App::Interface().TakeForNew(*_spinBtn);  // who taps on for turns hasn't agreed to pay diamonds
        _machine->SetLocalScale(1);
        Tween(*_machine).Scale({1.1f, 0.8f, 1}, 0.25).Scale(1, 0.25);
    }
    _bets->Show(SpinEvent(), _kind);
    _spinPrice->SetPrice(
        {.ItemIdentifier = SpinEvent().Side(SpinKind::Premium).TurnItem, .ItemAmount = Bet()});
    _fillBar->Show(SpinEvent(), _kind);
    ShowMachine();
}

void PopupSpinMachine::ShowKind(SpinKind kind) {
    _kind = kind;
    for (auto* part : Object().AllInChildren<SpinLook>(true)) part->SetActive(part->Kind == kind);
    _spinBtn->SetPictures(SpinPictures());
    _turnsIcon->SetSprite(Icons::GetSpriteForItem(SpinEvent().Side(kind).TurnItem));
}

const ButtonPictures& PopupSpinMachine::SpinPictures() const {
    return _kind == SpinKind::Premium ? _premiumPictures : _turnsPictures;
}

void PopupSpinMachine::ShowTurns() {
    const std::int32_t turns = SpinEvent().TurnsLeft(SpinKind::Normal);
    _turnsText->SetText(
        _kind == SpinKind::Premium
            ? Loca::Get(LocaTable::Events, "slot_diamond_turns")
            : Loca::Filled(Loca::Get(LocaTable::Events, "wof_turns_left"), "$amount$", Loca::Number(turns)));
    _premiumAmountText->SetText(Loca::Number(SpinEvent().TurnsLeft(SpinKind::Premium)));
}

/// Once the event is over, there is no way back to the turns that are left.
void PopupSpinMachine::Leave() {
    if (_isSpinning) return;
    const bool isOver = SpinEvent().EndDate() < App::Clock().UtcNow();
    if (!isOver || SpinEvent().TurnsOfRun() == 0) return Close();
    GetService<PopupService>().OpenPopup<PopupSpinEventConfirmEnd>(
        {.Type = PopupType::Default, .SpinEvent = SpinEvent(), .Popup = *this});
}

}  // namespace game
