#include "events/looks/EventSkinEventViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(EventSkinEventViewModel);

void EventSkinEventViewModel::ShowPictures() {
    const EventSkinTemplate& season = *Shown().CurrentTemplate();
    _icon->SetSprite(season.EventIcon);
    if (!_scenery) return;
    _scenery->DestroyChildren();
    Instantiate(season.Scenery, *_scenery);
}

std::string EventSkinEventViewModel::Progress() const {
    return Loca::Number(Shown().CurrentResourceAmount());
}

}  // namespace game
