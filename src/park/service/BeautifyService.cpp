#include "park/service/BeautifyService.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Guarded.h"
#include "engine/base/Version.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/scene/World.h"
#include "park/camera/BeautifyCamera.h"
#include "park/care/GarbageService.h"
#include "park/map/BiomeService.h"
#include "park/map/PopupWorldMap.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/popups/PopupLevelUp.h"
#include "park/popups/PopupUpgradeBeautifyObject.h"
#include "park/service/ParkLevel.h"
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
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &BeautifyService::LeaveObjects);
    GetService<BiomeService>().OnBiomeLoaded.Add(this, &BeautifyService::SetUpObjects);
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &BeautifyService::CheckVisualStates);
    GetService<InputService>().OnInputModeChanged.Add(this, [this] {
        for (auto& build : _builds)
            if (build.Object) build.Screen.Change(NeedsOfBuild(*build.Object));
    });
    OnBiomeObjectsLoaded.Add(this, [this] {
        if (IsInitialized()) CheckVisualStates();  // something for this place may have come in another one
    });
    OnBeautifyObjectVisualChanged.Add(this, [this](BeautifyObjectVisual&, BeautifyState state) {
        if (state == BeautifyState::Finished) CheckVisualStates();  // its reward may pay for another
    });
}

Routine BeautifyService::Load() {
    co_await PreloadData<game::BeautifyLevelData>(_preloadLabelsLevel,
                                                  {this, [this](Shared<const game::BeautifyLevelData> data) {
                                                       _beautifyLevelData[data->BeautifyLevel] = data;
                                                   }});
    co_await PreloadData<game::BeautifyObjectData>(
        _preloadLabelsObject, {this, [this](Shared<const game::BeautifyObjectData> data) {
                                   _beautifyObjectData[data->Name()] = data;
                               }});
    ResetFaulty();
    co_await GetService<BiomeService>().LoadFirstBiome();
}

void BeautifyService::AllInitialized() {
    GetService<StatisticService>().SetStatistic("BeautifyLevel", _save.BeautifyLevel);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &BeautifyService::ItemChanged);
}

void BeautifyService::ResetFaulty() {
    const auto faulty = ReadVersion(_hotfixVersion);
    if (!faulty || ReadVersion(GetService<SaveService>().PreviousSaveVersion()) > faulty) return;
    for (auto& identifier : _hotfixBeautifyObjects) {
        if (!_save.BeautifyObjectSaveData.Remove(identifier)) continue;
        GetService<StatisticService>().SetStatistic(identifier, 0);
    }
}

void BeautifyService::StartBeautify() {
    auto& input = GetService<InputService>();
    input.RegisterInputMode(*_inputMode);
    input.ChangeInputMode(_inputMode->Identifier());
    auto& statistics = GetService<StatisticService>();
    statistics.IncreaseStatistic("Open_Beautify", 1);
    if (statistics.GetStatisticAmount("Open_Beautify") == 1) TrackEvent("Open_Beautify");
    _save.BeautifyLevel > 0 ? CheckLevelUp() : Level().Begin();
}

bool BeautifyService::IsOnScreen() const {
    return GetService<InputService>().InputMode() == _inputMode.Get();
}

// What stands there

void BeautifyService::SetUpObjects() {
    for (auto* object : App::World().Root().AllInChildren<BeautifyObject>()) {
        const std::string& identifier = object->BeautifyObjectData()->Name();
        auto& record = _save.BeautifyObjectSaveData[identifier];
        if (!record) record = MakeShared<BeautifyObjectSaveData>(identifier);
        _beautifyObjects[identifier] = object;
        Guarded(*object, [&] { object->Setup(record); });  // the others stand there all the same
    }
    OnBiomeObjectsLoading.Raise(1);
    OnBiomeObjectsLoaded.Raise();
}

/// Whatever is being built there ends while it still stands.
void BeautifyService::LeaveObjects() {
    for (auto& [identifier, object] : std::exchange(_beautifyObjects, {}))
        if (object) object->StopBuilding();
}

void BeautifyService::CheckVisualStates() {
    for (auto& [identifier, object] : _beautifyObjects)
        if (object) object->CheckVisualStates();
}

BeautifyObject* BeautifyService::FindObject(const std::string& identifier) const {
    auto* object = _beautifyObjects.Find(identifier);
    return object ? object->Get() : nullptr;
}

const game::BeautifyObjectSaveData* BeautifyService::RecordOf(const std::string& identifier) const {
    auto* record = _save.BeautifyObjectSaveData.Find(identifier);
    return record ? record->Get() : nullptr;
}

BeautifyState BeautifyService::StateOf(const game::BeautifyObjectData& object,
                                       const BeautifyObjectVisualData& stage) const {
    auto* record = RecordOf(object.Name());
    return record ? record->StateOf(stage) : BeautifyObjectSaveData().StateOf(stage);
}

std::int32_t BeautifyService::VisualLevelOf(const std::string& identifier) const {
    auto* record = RecordOf(identifier);
    return record ? record->VisualLevel : 0;
}

// Its level

ParkLevel BeautifyService::Level() { return {*this, _save.BeautifyLevel}; }
bool BeautifyService::CanLevelUp() { return Level().CanRise(); }
bool BeautifyService::LevelUp() { return Level().Rise(); }

void BeautifyService::CheckLevelUp() {
    if (CanLevelUp()) OnBeautifyLevelUpPossible.Raise();
}

void BeautifyService::ItemChanged(const InventoryItem& item, std::int32_t) {
    const bool isExperience = item.Identifier == _beautifyLevelData.At(1)->NeededItemIdentifier;
    if (isExperience && _save.BeautifyLevel > 0) CheckLevelUp();
}

// Paying and building

bool BeautifyService::Upgrade(BeautifyObjectVisual& stage) {
    auto& object = stage.BeautifyObject();
    if (Beautifying() || object.GetNextBeautifyObjectVisual() != &stage) return false;
    if (!object.Upgrade(true)) return false;
    object.Finish();
    return true;
}

void BeautifyService::UpgradeByQuests(const std::string& identifier, std::int32_t level, bool finish) {
    auto* object = FindObject(identifier);
    if (Beautifying() || !object || object->Level() != level - 1) return;
    object->UpgradeByQuests(finish);
    if (finish) object->Finish();
}

bool BeautifyService::Finish(BeautifyObject& object) { return !Beautifying() && object.Finish(); }

bool BeautifyService::Beautifying() const {
    return std::any_of(_builds.begin(), _builds.end(), [](auto& build) { return bool(build.Object); });
}

/// What builds itself may do so while the player is on the board, and they may come back before it stands.
ScreenNeeds BeautifyService::NeedsOfBuild(const BeautifyObject& object) const {
    ScreenNeeds needs{.HoldsPopups = true};
    if (object.HasCosts() && IsOnScreen()) needs.Shows = Canvases{};
    return needs;
}

void BeautifyService::StartBuild(BeautifyObject& object) {
    const ScreenNeeds needs = NeedsOfBuild(object);
    if (needs.Shows) App::Stage().Melt(0.2);  // the interface goes, and the popup with it
    _builds.push_back({object, {&object, needs}});
    OnBeautifyingStarted.Raise(object);
}

void BeautifyService::EndBuild(BeautifyObject& object) {
    for (auto& build : _builds) {
        if (!(build.Object == &object)) continue;
        if (TakesPart() && build.Screen.ClearsCanvases()) App::Stage().Melt(0.2);  // unless the game ends
        GetService<PopupService>().TakeOver(std::move(build.Screen));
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

void BeautifyService::LeadTo(const std::string& identifier) {
    if (!ShowNextStage(identifier)) GetService<PopupService>().OpenPopup<PopupWorldMap>();
}

const game::BeautifyObjectData& BeautifyService::FirstOnTheWayTo(
    const game::BeautifyObjectData& object) const {
    auto* next = object.NextStage(VisualLevelOf(object.Name()));
    if (!next) return object;
    for (auto& condition : next->BeautifyConditions) {
        if (condition.BeautifyConditionType == BeautifyConditionType::Statistic || condition.IsMet())
            continue;
        return FirstOnTheWayTo(*_beautifyObjectData.At(condition.BeautifyObjectIdentifier));
    }
    return object;
}

BeautifyObjectVisual* BeautifyService::FindNextStage() const {
    BeautifyObjectVisual* affordable = nullptr;
    for (auto& [identifier, object] : _beautifyObjects) {
        auto* stage = object ? object->GetNextVisualBeautifyObjectVisual() : nullptr;
        if (!stage || stage->BeautifyObjectVisualData()->HideDisplay) continue;
        if (stage->BeautifyState() == BeautifyState::Upgraded) return stage;
        if (stage->BeautifyState() != BeautifyState::Unlocked) continue;
        if (!affordable && stage->BeautifyObjectVisualData()->UpgradeCostFulfilled()) affordable = stage;
    }
    return affordable ? affordable : GetClosestBeautifyObjectVisual();
}

BeautifyObjectVisual* BeautifyService::GetClosestBeautifyObjectVisual() const {
    const Vector3 seen = BeautifyCamera::Instance ? BeautifyCamera::Instance->LooksAt() : Vector3();
    BeautifyObjectVisual* closest = nullptr;
    float distance = 0;
    for (auto& [identifier, object] : _beautifyObjects) {
        auto* stage = object ? object->GetNextVisualBeautifyObjectVisual() : nullptr;
        if (!stage || stage->BeautifyObjectVisualData()->HideDisplay) continue;
        const bool isOpen = stage->BeautifyState() == BeautifyState::Unlocked ||
                            stage->BeautifyState() == BeautifyState::Upgraded;
        const float away = (stage->Position() - seen).Length();
        if (!isOpen || (closest && away >= distance)) continue;
        closest = stage;
        distance = away;
    }
    return closest;
}

void BeautifyService::MoveToNextBeautifyObject(bool immediate, bool openPopup) {
    auto* stage = FindNextStage();
    auto& camera = BeautifyCamera::Instance;
    if (!stage || !camera) return;
    camera->MoveTo(stage->Position(), immediate, 0.5, 2, true);
    _opening.Stop();
    if (openPopup) _opening = StartRoutine(OpenAfterFlight(stage));
}

Routine BeautifyService::OpenAfterFlight(Ref<BeautifyObjectVisual> stage) {
    co_await Seconds(0.5);
    if (stage) OpenBeautifyUpgradePopup(*stage);
}

void BeautifyService::OpenBeautifyUpgradePopup(BeautifyObjectVisual& stage) {
    auto& popups = GetService<PopupService>();
    if (auto& custom = stage.BeautifyObjectVisualData()->CustomPopup)
        popups.OpenPopup<UpgradeBeautifyPopupData>(custom, {stage});
    else
        popups.OpenPopup<PopupUpgradeBeautifyObject>({stage});
}

/// What the level takes may have been spent while the popup waited.
void BeautifyService::OpenLevelUpPopup() {
    if (CanLevelUp())
        GetService<PopupService>().OpenPopup<PopupLevelUp>({.BeautifyLevel = BeautifyLevel() + 1});
}

}  // namespace game
