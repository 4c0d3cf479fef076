#include "core/save/SaveService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SaveService);

void SaveService::Save(SaveType type) {
    if (!IsInitialized() || !_savingAllowed) return;
    OnBeforeSave.RaiseGuarded(type);
    OnAfterSave.RaiseGuarded(type);
}

}  // namespace game
