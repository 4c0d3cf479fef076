#pragma once

#include <vector>

#include "events/spin/EventBaseSpinEvent.h"
#include "events/spin/slots/SlotMachineTemplate.h"

namespace game {

struct EventDataSlotMachine : SpinEventData {
    std::int32_t NoLineCount = 0;   // spins since the last line
    std::int32_t MaxFailCount = 0;  // after so many, the next one is a line
    BOOST_DESCRIBE_CLASS(EventDataSlotMachine, (SpinEventData), (NoLineCount, MaxFailCount), (), ())
};

/// A spin of the slot machine, with what the reels show; symbols are known by their places on its side.
struct SlotMachineSpin : Spin {
    std::vector<std::size_t> Symbols;  // one for each reel
    std::vector<std::size_t> Paying;   // each once, in the order of its prizes
    bool IsDeadLoss = false;
};

/// The slot machine. Each reel shows a symbol by chance, and symbols pay by how many reels show them. Who has
/// had no line for long gets one.
class EventSlotMachine : public Event<EventDataSlotMachine, EventBaseSpinEvent> {
 public:
    /// Between these lies how many spins without a line are borne.
    std::vector<float> MaxFailCountRange;

    const SlotMachineSide& Machine(SpinKind kind);
    /// The first spins ever are written, and take one turn each.
    bool IsBetUnlocked(SpinKind kind);

    /// Draws a spin. Nothing has happened until the reels stand, and it is given to `Finish`.
    SlotMachineSpin Begin(SpinKind kind, std::int32_t bet);
    /// Takes its turns, and owes its prizes from now on. False, and nothing happens, without the turns.
    bool Finish(const SlotMachineSpin& spin);

    void CheckContent() const;

 private:
    std::string ShortName() const override { return "sm"; }
    PopupSpinMachine& OpenMachine() override;
    void EventStarted() override;

    std::vector<std::size_t> GetSlotResults(SpinKind kind);
    void Count(const SlotMachineSpin& spin);
    void DrawMaxFailCount();

    BOOST_DESCRIBE_CLASS(EventSlotMachine, (EventBaseSpinEvent), (MaxFailCountRange), (), ())
};

}  // namespace game
