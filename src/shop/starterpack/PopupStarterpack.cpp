#include "shop/starterpack/PopupStarterpack.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/base/Finally.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/views/OfferSign.h"
#include "shop/starterpack/StarterpackPartViewModel.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(PopupStarterpack);

void PopupStarterpack::Fill() {
    _chain = Data().Offer.As<ChainOffer>();
    _first = _chain->ActualOfferIndex();
    Need<OfferSign>().Show(Data().Offer);
    for (auto* box : _parts->Object().AllInChildren<StarterpackPartViewModel>()) {
        _places.push_back(box->Object().LocalPosition());
        _boxes.emplace_back(*box);
        ShowStep(*box, _first + std::ssize(_boxes) - 1);
    }
}

void PopupStarterpack::ShowStep(StarterpackPartViewModel& box, std::int32_t index) {
    const bool isThere = _chain->Entry(index);
    box.SetActive(isThere);
    if (isThere) box.Show(_chain, index);
}

/// Looks at the chain itself: a box may also be paid later, or elsewhere.
void PopupStarterpack::EveryFrame() {
    if (!_chain || IsClosing() || _opening.Running()) return;
    if (_first < _chain->ActualOfferIndex()) {
        _opening = StartRoutine(OpenFirst());
    } else if (!_chain->IsActive()) {
        Close();
    }
}

/// The others move up, each a little later than the one before it; the first box comes round to the end of
/// the way, with what is next.
Routine PopupStarterpack::OpenFirst() {
    constexpr double Fly = 0.5, Shrink = 0.25, Move = 0.5, Later = 0.12;
    Finally isOver = [this] { _parts->SetInteractable(true); };
    _parts->SetInteractable(false);
    // Behind the notices of a purchase nobody would see it.
    co_await Until{[this] { return GetService<PopupService>().IsUppermost(*this); }};
    const Ref<StarterpackPartViewModel> opened = _boxes.front();
    opened->LetItemsFly();
    co_await Seconds(Fly);

    Tween(opened).Scale(0, Shrink, Ease::InBack);
    std::ranges::rotate(_boxes, _boxes.begin() + 1);
    for (std::size_t i = 0; i + 1 < _boxes.size(); ++i)
        Tween(_boxes[i]).Wait(Shrink / 2 + i * Later).LocalMove(_places[i], Move, Ease::InOutQuad);
    co_await Seconds(Shrink / 2 + Move);
    ++_first;
    if (_chain->Entry(_first)) co_await Seconds(_boxes.front()->AnimateLockBreak());

    opened->Object().SetLocalPosition(_places.back());
    ShowStep(*opened, _first + std::ssize(_boxes) - 1);
    co_await Tween(opened).Scale(1, Shrink, Ease::OutBack);
}

}  // namespace game
