#include "park/BeautifyService.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "park/BeautifyObject.h"
#include "park/BiomeService.h"
#include "park/GarbageService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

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

bool BeautifyService::Beautifying() const {
    return std::any_of(_builds.begin(), _builds.end(), [](auto& build) { return bool(build.Object); });
}

void BeautifyService::StartBuild(BeautifyObject& object) {
    ScreenNeeds needs{.HoldsPopups = true};
    if (object.HasCosts()) needs.Shows = Canvases{};
    _builds.push_back({object, {&object, needs}});
    OnBeautifyingStarted.RaiseGuarded(object);
}

void BeautifyService::EndBuild(BeautifyObject& object) {
    for (auto& build : _builds) {
        if (build.Object == &object) GetService<PopupService>().TakeOver(std::move(build.Screen));
    }
    std::erase_if(_builds, [&](auto& build) { return !build.Object || build.Object == &object; });
    OnBeautifyingEnded.RaiseGuarded(object);
}

void BeautifyService::StartPreview() {
    _preview = {this, {.Shows = Canvases{CanvasName::Popup}}};
    OnBeautifyPreviewStarted.RaiseGuarded();
}

void BeautifyService::EndPreview() {
    _preview = {};
    OnBeautifyPreviewEnded.RaiseGuarded();
}

void BeautifyService::OpenLevelUpPopup() { Log::Info("Offers level ", _beautifyLevel + 1, " of the park"); }

}  // namespace game
