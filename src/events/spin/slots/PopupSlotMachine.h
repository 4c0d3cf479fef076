#pragma once

#include <vector>

#include "events/spin/PopupSpinMachine.h"
#include "events/spin/slots/EventSlotMachine.h"

namespace engine {
class Animation;
}

namespace game {

class AutoSpinableButton;
class SlotMachineReelComponent;
class SlotMachineRewardEffect;

/// The slot machine on the whole screen. Its reels begin one after another, and a spin is paid when the last
/// one stands. Who holds the button plays a series: it ends with the last turn, at the next tap, or when the
/// player looks at something else, and its prizes are shown together.
class PopupSlotMachine : public PopupSpinMachine {
 private:
    void Fill() override;
    void ShowMachine() override;

    void OnSpinClicked(bool isHeld);
    Routine Play();
    Routine Turn(SlotMachineSpin spin);
    Routine ShowLoss(SlotMachineSpin spin);
    Routine ShowWin(SlotMachineSpin spin, bool isOfSeries);
    /// Tells how many seconds pass until they have landed.
    double FlyParts(const SlotMachineSpin& spin, std::size_t symbol) const;
    void ShowRewards(std::vector<EventItem> won) const;
    void ShowButton();

    EventSlotMachine& Machine() const { return dynamic_cast<EventSlotMachine&>(SpinEvent()); }
    Sprite IconOf(std::size_t symbol) const;

    std::vector<Ref<SlotMachineReelComponent>> _reelComponents;
    Ref<SlotMachineRewardEffect> _rewardEffect;
    Ref<AutoSpinableButton> _autoSpinBtn;
    Ref<Text> _autoSpinTxt;
    ButtonPictures _runningPictures;       // of the button during a series
    Ref<SceneObject> _betChoice, _guests;  // one of the two is seen
    Ref<Animation> _thief;                 // who looks over the machine, and laughs
    BOOST_DESCRIBE_CLASS(PopupSlotMachine, (PopupSpinMachine), (), (),
                         (_reelComponents, _rewardEffect, _autoSpinBtn, _autoSpinTxt, _runningPictures,
                          _betChoice, _guests, _thief))

    const SlotMachineSide* _shownSide = nullptr;  // only to see whether it is another one
    bool _isSeries = false;
};

}  // namespace game
