#include "ui/popup/PopupGate.h"

#include <boost/algorithm/string/predicate.hpp>

#include "core/GameManager.h"
#include "core/services/ServiceCore.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(PopupGate);

void PopupGate::AllRegistered() {
    ServiceCore::Instance->WhenStarted(this, [this] { StartRoutine(Settle()); });
}

Routine PopupGate::Settle() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    co_await RealSeconds(0.5);
    _settled = true;
}

bool PopupGate::IsOpen() const {
    const bool isGameOn = _settled && TakesPart();  // it neither starts nor ends
    return isGameOn && !GetService<UIService>().Screen().HoldsPopups;
}

bool PopupGate::IsPlayerFree() const {
    return LetsIn() && !IsAnyPopupDue() && !GetService<PopupService>().IsAnyPopupOpen();
}

// The line

void PopupGate::Join(const std::shared_ptr<Turn::Entry>& entry) {
    _line.push_back(entry);
    HideMarkers();  // before they come back
}

std::optional<ByItself> PopupGate::Next(ByItself from) const {
    std::optional<ByItself> next;
    for (auto& each : _line) {
        auto entry = each.lock();
        if (entry && entry->What >= from && (!next || entry->What < *next) && entry->IsDue())
            next = entry->What;
    }
    return next;
}

/// Rewards may fly over a popup that leaves, and scenes melt out of it.
bool PopupGate::IsTurnOf(const Turn::Entry& entry) const {
    auto& popups = GetService<PopupService>();
    const bool waitsForLeaving = entry.What != ByItself::Rewards && entry.What != ByItself::Scene;
    return entry.HasWaited && IsOpen() && !popups.IsAnyPopupOpen() &&
           !GetService<InputService>().Dragging() && Next() == entry.What && entry.IsDue() &&
           !(waitsForLeaving && popups.IsAnyPopupLeaving());
}

void PopupGate::LateInFrame() {
    std::erase_if(_line, [](auto& entry) { return entry.expired(); });
    for (auto& entry : _line) entry.lock()->HasWaited = true;
    if (LetsIn()) GetService<PopupService>().OpenNext();
    HideMarkers();
}

void PopupGate::HideMarkers() {
    const bool isInPark = GameManager::Instance->GameState() == GameState::Beautify &&
                          !GetService<UIService>().Screen().HoldsAll;
    const bool hides = isInPark && (Next(ByItself::Looks) || IsAnyPopupDue());
    if (hides != bool(_hidden))
        _hidden = hides ? ScreenClaim(this, {.Hides = {CanvasName::Display}}) : ScreenClaim();
}

// Popups

bool PopupGate::IsAnyPopupDue() const {
    return _waiting.Running() || GetService<PopupService>().IsAnyPopupWaiting();
}

bool PopupGate::LetsIn() const { return IsOpen() && !GetService<InputService>().Dragging() && !Next(); }

void PopupGate::Open(Callback<> openPopup) {
    if (LetsIn()) return openPopup();
    _openPopupActions.push_back(std::move(openPopup));
    WaitUntilOpen();
}

void PopupGate::OpenPayment(const std::string& popupName, Callback<> openPopup) {
    if (LetsIn()) return openPopup();
    _openPaymentPopupActions[popupName] = std::move(openPopup);
    WaitUntilOpen();
}

void PopupGate::WaitUntilOpen() {
    if (TakesPart() && !_waiting.Running()) _waiting = StartRoutine(OpenHeldPopups());
}

Routine PopupGate::OpenHeldPopups() {
    while (!_openPopupActions.empty() || !_openPaymentPopupActions.Empty()) {
        co_await Seconds(0.25);
        if (!LetsIn()) continue;
        OpenBestPayment();
        // One of them may close the gate again, and ask for others.
        for (auto& openPopup : std::exchange(_openPopupActions, {})) Guarded(*this, openPopup);
    }
}

void PopupGate::OpenBestPayment() {
    if (_openPaymentPopupActions.Empty()) return;
    auto held = std::exchange(_openPaymentPopupActions, {});
    Callback<> best;
    for (const char* kind : {"PopupOffer", "PopupStarterPack", "PopupDailyOffer", ""}) {
        for (auto& [name, openPopup] : held) {
            if (!best && boost::icontains(name, kind)) best = openPopup;
        }
    }
    Guarded(*this, best);
}

}  // namespace game
