#include "trials/OpensPopup.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(OpensPopup);

void OpensPopup::Created() {
    Need<Button>().OnClicked.Add(this, [this] { GetService<PopupService>().OpenPopup(_popup); });
}

}  // namespace game
