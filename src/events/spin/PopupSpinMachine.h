#pragma once

#include "core/items/CountedItem.h"
#include "engine/ui/Button.h"
#include "events/spin/PopupSpinEventStart.h"
#include "events/spin/SpinKind.h"
#include "ui/popup/PageManner.h"

namespace game {

class PriceDisplay;
class SpinBets;
class SpinFillBar;

/// The base of the popups in which a machine is played. It keeps turns, bets, the bar and the look up to
/// date, but for the time of a spin: whatever happens during one shows when it is over.
class PopupSpinMachine : public Popup<PopupDataSpinEvent> {
 public:
    PopupManner Manner() const override { return PageManner(); }
    bool IsSpinning() const { return _isSpinning; }

 protected:
    void Fill() override;
    /// What the machine itself shows, at each refresh.
    virtual void ShowMachine() {}

    EventBaseSpinEvent& SpinEvent() const { return *Data().SpinEvent; }
    SpinKind Kind() const { return _kind; }
    std::int32_t Bet() const;
    SpinFillBar& FillBar() const { return *_fillBar; }
    /// It fills the bar.
    bool IsPart(const EventItem& prize) const;
    /// Whether a spin can begin. Who has nothing left to pay it with gets what the bar holds, or comes to the
    /// shop.
    bool CanSpin();
    /// Parts have landed in the bar and are paid: the player sees that there, before the machine may go over
    /// to the other one.
    Routine ShowParts();

    static void PlaySound(const std::string& name);

    /// Also brings everything up to date when it is over.
    void SetSpinning(bool is);
    void Refresh();
    /// Of the button that begins a spin.
    const ButtonPictures& SpinPictures() const;

    Ref<Button> _spinBtn;

 private:
    void ShowKind(SpinKind kind);
    void ShowTurns();
    void Leave();

    Ref<SceneObject> _machine;  // which is squeezed when its look changes
    Ref<SpinBets> _bets;
    Ref<SpinFillBar> _fillBar;
    Ref<PriceDisplay> _spinPrice;  // on the button, while it takes diamonds
    Ref<Text> _turnsText, _premiumAmountText;
    Ref<Image> _turnsIcon, _premiumIcon;  // of what a spin costs
    Ref<Button> _premiumButton, _leaveButton;
    ButtonPictures _turnsPictures, _premiumPictures;
    BOOST_DESCRIBE_CLASS(PopupSpinMachine, (BasePopup), (), (_spinBtn),
                         (_machine, _bets, _fillBar, _spinPrice, _turnsText, _premiumAmountText, _turnsIcon,
                          _premiumIcon, _premiumButton, _leaveButton, _turnsPictures, _premiumPictures))

    SpinKind _kind = SpinKind::Normal;
    bool _isSpinning = false;
};

}  // namespace game
