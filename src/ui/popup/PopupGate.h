#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "ui/popup/Turn.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Lets in what comes by itself only when the player has eyes for it: not while the game starts, not while
/// somebody who needs the screen `HoldsPopups`, such as a scene or a building, and not while a finger drags
/// something. First comes the line of those who have a `Turn`, then the popups of events:
///
///     GetService<PopupGate>().Open({this, [] { GetService<PopupService>().OpenPopup<PopupNewQuests>(); }});
///
/// Until the last of them has come, the park's markers stay away, or players would open the next thing below.
/// What the player asks for needs no gate.
class PopupGate : public Service {
 public:
    /// The game neither starts nor ends, and nobody `HoldsPopups`.
    bool IsOpen() const;
    /// And no popup is open, or waits for its turn: the player has eyes for something new.
    bool IsPlayerFree() const;
    /// The start is over, and the player has seen where it led to.
    bool HasSettled() const { return _settled; }
    /// Calls back at once while nothing else is due; else after that, in the order of the calls.
    void Open(Callback<> openPopup);
    /// For popups that sell something. Of those that had to wait, only one opens: that of an offer rather
    /// than that of a starter pack, and that rather than a daily offer's.
    void OpenPayment(const std::string& popupName, Callback<> openPopup);

    void AllRegistered() override;
    void LateInFrame() override;

 private:
    friend class Turn;
    void Join(const std::shared_ptr<Turn::Entry>& entry);
    bool IsTurnOf(const Turn::Entry& entry) const;
    /// What is due first, of that and what comes after it.
    std::optional<ByItself> Next(ByItself from = ByItself::Rewards) const;
    void HideMarkers();

    Routine Settle();
    bool LetsIn() const;
    bool IsAnyPopupDue() const;
    void WaitUntilOpen();
    Routine OpenHeldPopups();
    void OpenBestPayment();

    BOOST_DESCRIBE_CLASS(PopupGate, (Service), (), (), ())

    bool _settled = false;
    std::vector<Callback<>> _openPopupActions;
    Map<std::string, Callback<>> _openPaymentPopupActions;
    RoutineHandle _waiting;
    std::vector<std::weak_ptr<Turn::Entry>> _line;
    ScreenClaim _hidden;  // markers
};

}  // namespace game
