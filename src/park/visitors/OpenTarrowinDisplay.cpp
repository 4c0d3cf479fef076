#include "park/visitors/OpenTarrowinDisplay.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/visitors/VisitorService.h"

namespace game {

REGISTER(OpenTarrowinDisplay);

void OpenTarrowinDisplay::Created() {
    _button->OnClicked.Add(this, [this] {
        GetService<VisitorService>().OpenTarrowin();
        Remove();
    });
}

}  // namespace game
