#include "trials/Playground.h"

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "park/hud/BeautifyHUD.h"
#include "ui/input/InputService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(Playground);

void Playground::Created() { ServiceCore::Instance->WhenStarted(this, &Playground::Begin); }

void Playground::Begin() {
    GetService<UIService>().Hud<BeautifyHUD>().SetActive(false);  // its place belongs to the scene
    for (auto& [identifier, amount] : _items) CreditItem(identifier, amount);
    auto& input = GetService<InputService>();
    auto& mode = Need<InputMode>();
    input.RegisterInputMode(mode);
    input.ChangeInputMode(mode.Identifier());
    input.ActivateInput();
}

}  // namespace game
