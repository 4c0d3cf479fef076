#pragma once

#include <string>
#include <vector>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "ui/popup/Turn.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Lets popups in that open by themselves, such as those of events, only when the player has eyes for them:
/// not while the game starts, and not while somebody who needs the screen `HoldsPopups`, such as a scene or a
/// building.
///
///     GetService<PopupGate>().Open({this, [] { GetService<PopupService>().OpenPopup<PopupNewQuests>(); }});
///
/// They also wait until nobody has a `Turn` any more, and until the finger has put down what it drags. The
/// park's markers come back after the last of them.
///
/// Popups that the player asks for need no gate.
class PopupGate : public Service {
 public:
    bool IsOpen() const;
    /// And no popup is open, or waits for its turn: the player has eyes for something new.
    bool IsPlayerFree() const;
    /// The start is over, and the player has seen where it led to.
    bool HasSettled() const { return _settled; }
    /// Calls back at once while the gate is open; else as soon as it is, in the order of the calls.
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
    std::shared_ptr<Turn::Entry> Next() const;
    void HideMarkers();

    Routine Settle();
    bool IsFreeForPopups() const;
    void WaitUntilOpen();
    Routine OpenHeldPopups();
    void OpenBestPayment();

    BOOST_DESCRIBE_CLASS(PopupGate, (Service), (), (), ())

    bool _settled = false;
    std::vector<Callback<>> _openPopupActions;
    Map<std::string, Callback<>> _openPaymentPopupActions;
    RoutineHandle _waiting;
    std::vector<std::weak_ptr<Turn::Entry>> _line;  // in the order in which they came
    ScreenClaim _hidden;                            // markers
};

}  // namespace game
