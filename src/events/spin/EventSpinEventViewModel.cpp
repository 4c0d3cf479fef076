#include "events/spin/EventSpinEventViewModel.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "ui/flights/ItemPlace.h"

namespace game {

REGISTER(EventSpinEventViewModel);

void EventSpinEventViewModel::ShowPictures() {
    _eventIcon->SetSprite(Shown().CurrentTemplate().EventIcon);
    const SpinSide& side = Shown().Side(SpinKind::Normal);
    if (auto* place = Get<ItemPlace>()) place->SetItems({side.TurnItem, side.ExtraTurnItem});
}

}  // namespace game
