#include "park/BeautifyService.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "park/BiomeService.h"
#include "park/GarbageService.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(BeautifyService);

void BeautifyService::Register() {
    ServiceCore::Instance->RegisterService<BiomeService>();
    ServiceCore::Instance->RegisterService<GarbageService>();
    PreloadingService::Register();
}

void BeautifyService::StartBeautify() {
    auto& input = GetService<InputService>();
    input.RegisterInputMode(*_inputMode);
    input.ChangeInputMode(_inputMode->Identifier());
}

void BeautifyService::OpenLevelUpPopup() { Log::Info("Offers level ", _beautifyLevel + 1, " of the park"); }

}  // namespace game
