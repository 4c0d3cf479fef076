#include "runner/window/PopupAlpacaRun.h"

#include "engine/describe/Register.h"
#include "ui/popup/PageManner.h"

namespace game {

REGISTER(PopupAlpacaRun);

PopupManner PopupAlpacaRun::Manner() const { return PageManner(); }

void PopupAlpacaRun::Fill() {}

}  // namespace game
