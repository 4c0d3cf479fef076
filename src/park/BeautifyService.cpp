#include "park/BeautifyService.h"

#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "park/BiomeService.h"
#include "park/GarbageService.h"

namespace game {

REGISTER(BeautifyService);

void BeautifyService::Register() {
    ServiceCore::Instance->RegisterService<BiomeService>();
    ServiceCore::Instance->RegisterService<GarbageService>();
    PreloadingService::Register();
}

void BeautifyService::OpenLevelUpPopup() { Log::Info("Offers level ", _beautifyLevel + 1, " of the park"); }

}  // namespace game
