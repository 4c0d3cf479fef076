#include "events/spin/SpinBets.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "events/spin/SpinBet.h"

namespace game {

REGISTER(SpinBets);

void SpinBets::Show(EventBaseSpinEvent& event, SpinKind kind) {
    _bets = event.BetAmountConfig;
    _choices = event.GetBetConfig(kind);
    if (std::exchange(_kind, kind) != kind) _bet = _choices.front();
    if (!Contains(_choices, _bet)) _bet = _choices.back();
    if (_views.empty()) AddViews();
    ShowBets();
}

/// However many there are, all of them are on the screen.
void SpinBets::AddViews() {
    for (std::size_t i = 0; i < _bets.size(); ++i) {
        auto& view = Instantiate(_betPrefab, Object());
        view.Need<Button>().OnClicked.Add(this, [this, i] { Choose(_bets[i]); });
        _views.emplace_back(view);
    }
    Layout::ArrangeAll(Object());
    const float length = _views.back()->Object().LocalPosition().x -
                         _views.front()->Object().LocalPosition().x + _views.back()->Need<Area>().Size().x;
    Object().SetLocalScale(std::min(1.0f, Need<Area>().Size().x / length));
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
