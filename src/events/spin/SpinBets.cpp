#include "events/spin/SpinBets.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "events/spin/SpinBet.h"

namespace game {

REGISTER(SpinBets);

void SpinBets::Show(EventBaseSpinEvent& event, SpinKind kind) {
    _bets = event.BetAmountConfig;
    _choices = event.GetBetConfig(kind);
    if (std::exchange(_kind, kind) != kind) _bet = _choices.front();
    if (!Contains(_choices, _bet)) _bet = _choices.back();
    while (_views.size() < _bets.size()) {
        auto& view = Instantiate(_betPrefab, Object());
        view.Need<Button>().OnClicked.Add(this, [this, place = _views.size()] { Choose(_bets[place]); });
        _views.emplace_back(view);
    }
    ShowBets();
}

void SpinBets::Hold() {
    _choices = {_bet};
    ShowBets();
}

void SpinBets::ShowBets() {
    for (std::size_t i = 0; i < _bets.size(); ++i)
        _views[i]->Show(_bets[i], _bets[i] == _bet, Contains(_choices, _bets[i]));
}

void SpinBets::Choose(std::int32_t bet) {
    if (bet == _bet || !Contains(_choices, bet)) return;
    _bet = bet;
    OnBetChosen.Raise();
}

}  // namespace game
