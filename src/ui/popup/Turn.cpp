#include "ui/popup/Turn.h"

#include "core/services/GetService.h"
#include "ui/popup/PopupGate.h"

namespace game {

Turn::Turn(ByItself what, std::function<bool()> isDue)
    : _entry(std::make_shared<Entry>(Entry{what, std::move(isDue)})) {
    GetService<PopupGate>().Join(_entry);
}

bool Turn::HasCome() const { return _entry && GetService<PopupGate>().IsTurnOf(*_entry); }

}  // namespace game
