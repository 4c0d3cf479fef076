#include "tools/funnel/UIManager.h"

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tools/funnel/FunnelManager.h"

namespace game {

REGISTER(UIManager);

void UIManager::Init() {
    constexpr float Highest = 1900;  // of the list, so that its panel stays on the screen
    for (auto& [identifier, object] : FunnelManager::Instance->BeautifyObjectData())
        Instantiate(_selectButtonPrefab, _areaSelectButtonFolder->Content().Object()).Init(identifier);
    _areaSelectButtonFolder->FitHeight(Highest);
    FillSourceInfo();
    _selectAll->OnClicked.Add(this, [this] { SetAllActive(true); });
    _deselectAll->OnClicked.Add(this, [this] { SetAllActive(false); });
    _toggleAreaPanel->OnClicked.Add(this, [this] { _areaPanel->SetActive(!_areaPanel->Active()); });
    _toggleSourceInfoPanel->OnClicked.Add(
        this, [this] { _sourceInfoPanel->SetActive(!_sourceInfoPanel->Active()); });
}

/// How often each gives something, and how long it rests then.
void UIManager::FillSourceInfo() {
    const auto sources =
        _sourceMergeObjects.empty() ? App::Content().All<SourceMergeObjectTemplate>() : _sourceMergeObjects;
    for (auto& source : sources) {
        SceneObject& item = Instantiate(_sourceInfoItemPrefab, *_sourceInfoFolder);
        item.Find("icon")->Need<Image>().SetSprite(source->Sprite);
        item.Find("capacity")->Need<Text>().SetText(std::to_string(source->SpawnObjectCapacity));
        item.Find("coolDown")->Need<Text>().SetText(std::to_string(source->SpawnObjectCooldown) + "\n sec");
    }
}

/// The objects' own buttons stay as they are.
void UIManager::SetAllActive(bool active) {
    for (auto& [identifier, object] : FunnelManager::Instance->BeautifyObjectData())
        FunnelManager::Instance->SetAreaActive(active, identifier);
}

}  // namespace game
