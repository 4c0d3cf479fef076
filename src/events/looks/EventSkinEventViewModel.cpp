#include "events/looks/EventSkinEventViewModel.h"

#include <utility>

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(EventSkinEventViewModel);

void EventSkinEventViewModel::ShowPictures() {
    const EventSkinTemplate& season = *Shown().CurrentTemplate();
    _icon->SetSprite(season.EventIcon);
    if (std::exchange(_isDecorated, true)) return;  // what falls there goes on falling
    if (_scenery) Instantiate(season.Scenery, *_scenery);
    if (_character) _figure = Instantiate(season.StoryCharacter, *_character);
}

void EventSkinEventViewModel::ShowWaiting(std::int32_t waiting) {
    EventEntry::ShowWaiting(waiting);
    if (_figure) _figure->SetBool("Happy", waiting > 0);
}

std::string EventSkinEventViewModel::Progress() const {
    return Loca::Number(Shown().CurrentResourceAmount());
}

}  // namespace game
