#include "events/looks/EventSkinEventViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(EventSkinEventViewModel);

void EventSkinEventViewModel::ShowPictures() { _icon->SetSprite(Shown().CurrentTemplate()->EventIcon); }

std::string EventSkinEventViewModel::Progress() const {
    return Loca::Number(Shown().CurrentResourceAmount());
}

}  // namespace game
