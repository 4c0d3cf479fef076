#include "tools/funnel/FunnelManager.h"

#include <algorithm>
#include <stdexcept>

#include "core/save/SaveService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "park/objects/BeautifyObject.h"
#include "tools/funnel/FunnelItem.h"
#include "tools/funnel/LineBetweenObjects.h"
#include "tools/funnel/UIManager.h"

namespace game {

REGISTER(FunnelManager);

Ref<FunnelManager> FunnelManager::Instance;

void FunnelManager::Created() {
    if (Instance) return Object().Destroy();
    Instance = this;
    for (IService* service : Object().AllInChildren<IService>()) _serviceCore->RegisterService(*service);
    GetService<SaveService>().Keep(this, "FunnelAnalyzerSaveData", &FunnelManager::_funnelManagerSaveData);
    _serviceCore->AllRegistered();
    _serviceCore->WhenStarted(this, [this] { StartRoutine(LayOut()); });
    _serviceCore->Initialize();
}

void FunnelManager::CheckContent() const {
    for (auto& [identifier, color] : _beautifyObjectsColors) {
        if (!App::Content().TryGet<game::BeautifyObjectData>(identifier))
            throw std::runtime_error("beautifyObjectsColors: there is no \"" + identifier + "\"");
    }
}

Routine FunnelManager::LayOut() {
    auto objects = App::Content().Find<game::BeautifyObjectData>({_assetLabelReference});
    co_await objects;
    co_await App::Content().Load<game::BeautifyObjectData>(objects->Found, {this, &FunnelManager::AddObject});
    for (auto& [identifier, object] : _beautifyObjectData) AddArea(identifier, *object);
    for (auto& item : _funnelItems) Connect(*item);
    GetService<SaveService>().OnBeforeSave.Add(this, &FunnelManager::OnSave);
    GetService<SaveService>().AllowSaving();
    _uiManager->Init();
}

/// Of two with one identifier the first counts.
void FunnelManager::AddObject(const Shared<const game::BeautifyObjectData>& object) {
    if (IsInPlace(object) && !_beautifyObjectData.Contains(object->Name()))
        _beautifyObjectData[object->Name()] = object;
}

/// Those of all places bear the same label.
bool FunnelManager::IsInPlace(const Shared<const game::BeautifyObjectData>& object) const {
    if (!_place) return true;
    const auto standing = _place->AllInChildren<BeautifyObject>(true);
    return std::ranges::any_of(standing, [&](auto* there) { return there->BeautifyObjectData() == object; });
}

void FunnelManager::AddArea(const std::string& identifier, const game::BeautifyObjectData& object) {
    SceneObject& area = _dynamicCanvasObjects->AddChild(identifier);
    area.SetLocalPosition({_areaSpacing * static_cast<float>(_funnelAreas.size()), 0});
    _funnelAreas.emplace_back(area);

    const Color* color = _beautifyObjectsColors.Find(identifier);
    float top = 0;
    for (auto& stage : object.BeautifyObjectVisualData) {
        FunnelItem& item = Instantiate(_funnelItemPrefab, area);
        item.Init(identifier, stage, color ? *color : Color::Black());
        item.Object().SetLocalPosition({0, top});
        top -= item.Object().Area()->Size().y + _itemSpacing;
        _funnelManagerSaveData.RestoreItem(item.Object());
        _funnelItems.emplace_back(item);
    }
}

void FunnelManager::Connect(FunnelItem& item) {
    for (const BeautifyCondition& condition : item.Stage().BeautifyConditions) {
        auto* stage = GetVisualData(condition.BeautifyObjectIdentifier, condition.BeautifyObjectLevel);
        FunnelItem* before = GetFunnelItem(stage);
        if (!before) continue;
        auto& line = Instantiate(_lineBetweenObjectsPrefab, *_lineFolder);
        line.Init(*before, item);
        _lines.emplace_back(line);
    }
}

const BeautifyObjectVisualData* FunnelManager::GetVisualData(const std::string& identifier,
                                                             std::int32_t level) const {
    auto* object = _beautifyObjectData.Find(identifier);
    if (!object) return nullptr;
    auto& stages = (*object)->BeautifyObjectVisualData;
    auto stage = std::ranges::find_if(stages, [&](auto& one) { return one->Level == level; });
    return stage == stages.end() ? nullptr : stage->Get();
}

FunnelItem* FunnelManager::GetFunnelItem(const BeautifyObjectVisualData* stage) const {
    auto item = std::ranges::find_if(_funnelItems, [&](auto& one) { return &one->Stage() == stage; });
    return item == _funnelItems.end() ? nullptr : item->Get();
}

void FunnelManager::SetAreaActive(bool active, const std::string& identifier) {
    for (auto& item : _funnelItems) {
        if (item->Identifier() == identifier) item->SetActive(active);
    }
    for (auto& line : _lines) line->SetActive(line->JoinsWhatShows());
}

/// All others find their places anew when the park has changed.
void FunnelManager::OnSave() {
    for (auto& item : _funnelItems) {
        if (item->HasMoved()) _funnelManagerSaveData.KeepItem(item->Object());
    }
}

}  // namespace game
