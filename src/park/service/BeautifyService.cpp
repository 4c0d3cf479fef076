#include "park/service/BeautifyService.h"

#include <algorithm>

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/scene/World.h"
#include "park/camera/BeautifyCamera.h"
#include "park/life/GarbageService.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(BeautifyService);

void BeautifyService::Register() {
    ServiceCore::Instance->RegisterService<GarbageService>();
    PreloadingService::Register();
}

void BeautifyService::AllRegistered() {
    GetService<SaveService>().Keep(this, "BeautifyServiceSaveData", &BeautifyService::_save);
    GetService<BiomeService>().OnBiomeLoaded.Add(this, &BeautifyService::SetUpObjects);
}

Routine BeautifyService::Load() {
    co_await PreloadData<game::BeautifyObjectData>(
        _preloadLabelsObject, {this, [this](Shared<const game::BeautifyObjectData> data) {
                                   _beautifyObjectData[data->Name()] = data;
                               }});
    co_await GetService<BiomeService>().LoadFirstBiome();
}

void BeautifyService::SetUpObjects() {
    for (auto* object : App::World().Root().AllInChildren<BeautifyObject>()) {
        if (!object->BeautifyObjectData()) continue;
        const std::string& identifier = object->BeautifyObjectData()->Name();
        _beautifyObjects[identifier] = object;
        auto& record = _save.BeautifyObjectSaveData[identifier];
        if (!record) record = MakeShared<BeautifyObjectSaveData>(identifier);
        object->Setup(record);
    }
    OnBiomeObjectsLoaded.Raise();
}

BeautifyObject* BeautifyService::FindObject(const std::string& identifier) const {
    auto* object = _beautifyObjects.Find(identifier);
    return object ? object->Get() : nullptr;
}

BeautifyState BeautifyService::StateOf(const game::BeautifyObjectData& object,
                                       const BeautifyObjectVisualData& stage) const {
    auto* record = _save.BeautifyObjectSaveData.Find(object.Name());
    return record && *record ? (*record)->StateOf(stage) : BeautifyObjectSaveData().StateOf(stage);
}

void BeautifyService::Upgrade(const std::string& identifier, std::int32_t level, bool finish) {
    auto* object = FindObject(identifier);
    auto* next = object ? object->GetNextBeautifyObjectVisual() : nullptr;
    if (!Beautifying() && next && next->BeautifyObjectVisualData()->Level == level) object->Upgrade(finish);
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
    OnBeautifyingStarted.Raise(object);
}

void BeautifyService::EndBuild(BeautifyObject& object) {
    for (auto& build : _builds) {
        if (build.Object == &object) GetService<PopupService>().TakeOver(std::move(build.Screen));
    }
    std::erase_if(_builds, [&](auto& build) { return !build.Object || build.Object == &object; });
    OnBeautifyingEnded.Raise(object);
}

void BeautifyService::StartPreview() {
    _preview = {this, {.Shows = Canvases{CanvasName::Popup}}};
    OnBeautifyPreviewStarted.Raise();
}

void BeautifyService::EndPreview() {
    _preview = {};
    OnBeautifyPreviewEnded.Raise();
}

BeautifyObjectVisual* BeautifyService::ShowNextStage(const std::string& identifier) {
    auto* object = FindObject(identifier);
    auto* stage = object ? object->GetNextVisualBeautifyObjectVisual() : nullptr;
    auto& camera = BeautifyCamera::Instance;
    if (stage && camera) camera->MoveTo(stage->Position(), false, 0.5, 2, true);
    return stage;
}

void BeautifyService::OpenBeautifyUpgradePopup(BeautifyObjectVisual& stage) {
    Log::Info("Offers stage ", stage.BeautifyObjectVisualData()->Level, " of ",
              stage.BeautifyObject().Name());
}

void BeautifyService::OpenLevelUpPopup() { Log::Info("Offers level ", _beautifyLevel + 1, " of the park"); }

}  // namespace game
