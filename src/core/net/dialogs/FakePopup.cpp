#include "core/net/dialogs/FakePopup.h"

#include "engine/motion/Animation.h"
#include "engine/ui/Group.h"

namespace game {

Routine FakePopup::Closing() {
    Need<Group>().SetInteractable(false);
    co_await Seconds(Need<Animation>().Play("Popup_Close"));
    Object().Destroy();
}

}  // namespace game
