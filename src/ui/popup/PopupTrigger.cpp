#include "ui/popup/PopupTrigger.h"

#include <stdexcept>

namespace game {

void PopupTrigger::CheckContent() const {
    if (Identifier.empty() || StatisticName.empty() || !Popup)
        throw std::runtime_error("needs an Identifier, a StatisticName and a Popup");
}

}  // namespace game
