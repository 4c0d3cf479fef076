#include "merge/view/BoardLandscape.h"

#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "ui/UIService.h"

namespace game {

REGISTER(BoardLandscape);

void BoardLandscape::LateInFrame() {
    _things->SetActive(Contains(GetService<UIService>().GetInactiveCanvasNames(), CanvasName::Merge));
}

}  // namespace game
