#include "events/spin/EventSpinEventViewModel.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(EventSpinEventViewModel);

void EventSpinEventViewModel::ShowPictures() { _eventIcon->SetSprite(Shown().CurrentTemplate().EventIcon); }

}  // namespace game
