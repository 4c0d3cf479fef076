#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "events/spin/SpinKind.h"

namespace game {

class EventBaseSpinEvent;
class SpinBet;

/// How many turns the next spin takes. All bets are always seen; a tap chooses one that the player can pay.
class SpinBets : public Component {
 public:
    Signal<> OnBetChosen;

    std::int32_t Bet() const { return _bet; }
    /// Who can't pay the chosen bet any more comes down to the highest that they can, and who plays on in
    /// another way begins with the lowest: a diamond is worth more than a turn.
    void Show(EventBaseSpinEvent& event, SpinKind kind);
    /// Keeps the bet until `Show` is called again, such as while the machine turns.
    void Hold();

 private:
    void AddViews();
    void ShowBets();
    void Choose(std::int32_t bet);

    Template<SpinBet> _betPrefab;
    BOOST_DESCRIBE_CLASS(SpinBets, (Component), (), (), (_betPrefab))

    std::vector<Ref<SpinBet>> _views;
    std::vector<std::int32_t> _bets, _choices;
    std::int32_t _bet = 1;
    SpinKind _kind = SpinKind::Normal;
};

}  // namespace game
