#include "quests/tutorial/TutorialStepTemplate.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "merge/board/MergeGridService.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "quests/QuestService.h"
#include "quests/tutorial/TutorialHUD.h"
#include "quests/tutorial/TutorialTemplate.h"
#include "ui/input/InputService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(TutorialStepTemplate);

namespace {

SceneObject* FindButton(const std::string& name) {
    for (auto* button : GetService<UIService>().Object().AllInChildren<Button>())
        if (button->Name() == name) return &button->Object();
    return nullptr;
}

}  // namespace

std::string TutorialStepTemplate::Text(const std::string& part) const {
    return Loca::Get(LocaTable::Tutorial,
                     part + "_" + Tutorial().TutorialId() + "_" + std::to_string(_stepId));
}

void TutorialStepTemplate::Begin() {
    _hasBegun = true;
    Listen();
    SetTargets(FindTargets());
}

/// The event, and what it is about.
void TutorialStepTemplate::Listen() {
    auto& board = GetService<MergeGridService>();
    auto thing = [this](const BaseMergeObject& object) { Happened(object.TemplateId); };
    auto named = &TutorialStepTemplate::Happened;
    switch (_finishType) {
        case TutorialStepFinishType::Click:
            return;  // up to what it points at
        case TutorialStepFinishType::Merge:
            return board.OnMergedObjects.Add(this, thing);
        case TutorialStepFinishType::DropSource:
            return board.OnSpawnedObjectFromSource.Add(this, thing);
        case TutorialStepFinishType::QuestFinished:
            return GetService<QuestService>().OnQuestFinished.Add(this, named);
        case TutorialStepFinishType::PlaceGridObjectFromInventory:
            return board.OnPlaceObjectFromInventory.Add(this, thing);
        case TutorialStepFinishType::SelectGridObject:
            return GetService<InputService>().OnSelectionChanged.Add(this,
                                                                     &TutorialStepTemplate::SelectionChanged);
        case TutorialStepFinishType::SellGridObject:
            return board.OnSellObject.Add(this, named);
        case TutorialStepFinishType::PlaceObjectInInventory:
            return GetService<MergeInventoryService>().OnPlacedObjectInInventory.Add(this, named);
    }
}

void TutorialStepTemplate::SelectionChanged() {
    auto* view = dynamic_cast<GridObjectViewModel*>(GetService<InputService>().Selected());
    if (auto thing = view ? view->GridObject().As<BaseMergeObject>() : nullptr) Happened(thing->TemplateId);
}

void TutorialStepTemplate::Happened(const std::string& identifier) {
    if (!_finishIdentifier.empty() && identifier != _finishIdentifier) return;
    if (++_counter >= _neededCounter) FinishStep();
}

/// What is needed may be on its way: things that merge, or a reward that flies to its place.
void TutorialStepTemplate::EveryFrame() {
    constexpr double Patience = 2;
    if (!_hasBegun || _isFinished) return;
    const bool isElsewhere = GameManager::Instance->GameState() != Tutorial().GameState();
    if (isElsewhere && _finishType == TutorialStepFinishType::Click) return FinishStep();
    if (!GetService<UIService>().Hud<TutorialHUD>().IsInSight()) return;
    SetTargets(FindTargets());
    const bool isPossible = _targets.size() == _pointsAt.size();
    _impossibleFor = isPossible ? 0 : _impossibleFor + App::Clock().Delta();
    if (_impossibleFor > Patience) FinishStep();
}

void TutorialStepTemplate::SetTargets(Targets targets) {
    if (targets == _targets) return;
    std::swap(targets, _targets);
    if (_finishType != TutorialStepFinishType::Click) return;
    for (auto& earlier : targets)
        if (earlier) earlier->Need<Button>().OnClicked.Remove(this, &TutorialStepTemplate::FinishStep);
    for (auto& target : _targets)
        target->Need<Button>().OnClicked.Add(this, &TutorialStepTemplate::FinishStep);
}

/// All of them, or none.
TutorialStepTemplate::Targets TutorialStepTemplate::FindTargets() const {
    if (!IsPossible()) return {};
    Targets targets;
    auto things = Things();
    for (auto& name : _pointsAt) {
        auto thing = std::find_if(things.begin(), things.end(), [&](auto& thing) {
            return thing->TemplateId == name || (thing->IsPlain() && NameOf(thing->State) == name);
        });
        if (thing != things.end()) {
            targets.emplace_back((*thing)->View()->Object());
            things.erase(thing);
        } else if (auto* button = FindButton(name)) {
            targets.emplace_back(*button);
        } else {
            return {};
        }
    }
    return targets;
}

/// Those that can be used, free ones before those that are stuck.
std::vector<Shared<BaseMergeObject>> TutorialStepTemplate::Things() const {
    auto things = GetService<MergeGridService>().Grid().All<BaseMergeObject>();
    std::erase_if(things, [&](auto& thing) { return !thing->View() || !IsPossibleWith(*thing); });
    std::stable_sort(things.begin(), things.end(), [](auto& a, auto& b) { return a->State < b->State; });
    return things;
}

/// New things need room.
bool TutorialStepTemplate::IsPossible() const {
    const bool brings = _finishType == TutorialStepFinishType::DropSource ||
                        _finishType == TutorialStepFinishType::PlaceGridObjectFromInventory;
    return !brings || !GetService<MergeGridService>().Grid().IsGridFull();
}

bool TutorialStepTemplate::IsPossibleWith(const BaseMergeObject& thing) const {
    if (_finishType != TutorialStepFinishType::DropSource) return thing.State != MergeObjectState::PayBlocked;
    auto* source = dynamic_cast<const SourceMergeObject*>(&thing);
    if (!source || source->State != MergeObjectState::Free || !source->IsOpen() || source->IsResting())
        return false;
    return GetService<MergeGridService>().IsEndlessEnergyActive() ||
           GetService<InventoryService>().GetInventoryItemStackableAmount("Energy") >=
               source->Source().MergeEnergyCosts;
}

}  // namespace game
