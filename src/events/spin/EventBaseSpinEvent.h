#pragma once

#include <string>
#include <vector>

#include "events/core/Event.h"
#include "events/core/IEventPopups.h"
#include "events/spin/Spin.h"
#include "events/spin/SpinEventData.h"
#include "events/spin/SpinEventTemplate.h"

namespace game {

class PopupSpinMachine;

/// The base of the machines that come to town, such as the wheel of fortune. While one is there, merges throw
/// out tokens, each collected token is a turn, and a turn or several are bet on a spin. Without turns it goes
/// on for diamonds. Some prizes are parts, which fill a bar with rewards of its own.
///
/// What a spin brings is the machine's affair: it makes a `Spin` and gives it to `Take`. From then on the
/// event owes the prizes, and nobody can lose them: `PayPrizes` is for the moment at which the player sees
/// them, and comes by itself when the game saves or the machine's popup goes.
///
/// When the run is over, turns that are left can still be spent until the next one begins. Bought ones are an
/// item of their own, and wait for any later run.
class EventBaseSpinEvent : public BaseEvent, public virtual IEventPopups {
 public:
    std::vector<Shared<const SpinEventTemplate>> EventTemplates;  // each run has one of them
    std::vector<std::int32_t> BetAmountConfig{1, 5, 10, 100};

    SpinEventData& Run() const { return static_cast<SpinEventData&>(*GetEventData()); }
    /// That of the run; before the first, the one that it is going to have.
    const SpinEventTemplate& CurrentTemplate();
    const SpinSide& Side(SpinKind kind) { return CurrentTemplate().Side(kind); }

    // Spins
    /// Of what a spin costs.
    std::int32_t TurnsLeft(SpinKind kind);
    /// Those of them that are gone when the next run begins.
    std::int32_t TurnsOfRun();
    /// Asks the store for more of them. The product pays them out itself, also days later. No screen offers
    /// them yet.
    void BuyExtraTurns();
    /// Diamonds, as soon as no turns are left. A full bar is collected first: nobody could reach it then.
    SpinKind NextKind();
    /// The bets that the player can pay, or else the first.
    std::vector<std::int32_t> GetBetConfig(SpinKind kind);
    /// Takes and counts the turns of the bet. False, and nothing happens, when there are fewer.
    bool Take(const Spin& spin);
    void PayPrizes();

    // The bar
    std::int32_t Parts(SpinKind kind);
    bool IsBarFull(SpinKind kind) { return Parts(kind) >= CurrentStep(kind).TargetCount; }
    const SpinEventFillBarRewardTemplate& CurrentStep(SpinKind kind);
    /// Gives what the current step holds; false when it isn't full yet.
    bool CollectStep(SpinKind kind);

    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override;
    Ref<BasePopup> OpenEndPopup() override;

    void Created() override;
    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"EventTemplates"};

 protected:
    /// How its statistics begin, such as "wof".
    virtual std::string ShortName() const = 0;
    /// The statistic of the turns that were bet so.
    std::string SpinCount(SpinKind kind, std::int32_t bet) const;
    /// The machine itself. It may have to wait for others to close.
    virtual PopupSpinMachine& OpenMachine() = 0;
    /// Closes it along with all others, unless the player is seeing what a spin brings. The next
    /// `OpenEventPopup` opens it anew.
    void CloseMachine();

    void EventStarted() override;
    void Listen() override;
    void EventEnded() override;

 private:
    void FindTemplate();
    std::int32_t NextStep(SpinKind kind);
    void MergeObjectCollected(ItemType type, std::int32_t amount);
    void MachineClosed();
    /// Not one that is just closing: who leaves the game at once sees no more of it.
    bool IsMachineOpen() const;
    /// It turns, or its rewards are open.
    bool IsSpinSeen() const;
    Routine TellPlayer();

    BOOST_DESCRIBE_CLASS(EventBaseSpinEvent, (BaseEvent), (EventTemplates, BetAmountConfig), (), ())

    Shared<const SpinEventTemplate> _template;
    std::vector<EventItem> _owed;
    Ref<PopupSpinMachine> _machine;
};

}  // namespace game
