#include "ui/hud/TopHUD.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/hud/ResourceViewModel.h"

namespace game {

REGISTER(TopHUD);

ResourceViewModel* TopHUD::FindCounter(std::string_view itemIdentifier) const {
    for (auto& counter : _resourceViewModels) {
        if (counter->Identifier() == itemIdentifier) return counter.Get();
    }
    return nullptr;
}

}  // namespace game
