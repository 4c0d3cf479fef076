#include "ui/ScreenClaim.h"

#include "core/services/GetService.h"
#include "ui/UIService.h"

namespace game {

ScreenClaim::ScreenClaim(const Owner* owner, ScreenNeeds needs)
    : _entry(std::make_shared<Entry>(Entry{owner->LifeOf(), std::move(needs)})) {
    GetService<UIService>()._claims.push_back(_entry);
}

void ScreenClaim::Change(ScreenNeeds needs) {
    if (_entry) _entry->Needs = std::move(needs);
}

}  // namespace game
