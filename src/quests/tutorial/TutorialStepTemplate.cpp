#include "quests/tutorial/TutorialStepTemplate.h"

#include <algorithm>
#include <stdexcept>

#include "core/GameManager.h"
#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Button.h"
#include "merge/board/MergeGridService.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/view/GridObjectViewModel.h"
#include "quests/QuestService.h"
#include "quests/tutorial/TutorialClickComponent.h"
#include "quests/tutorial/TutorialHUD.h"
#include "quests/tutorial/TutorialTemplate.h"
#include "ui/input/InputService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(TutorialStepTemplate);

namespace {

/// What one sees there of the board.
Shared<BaseMergeObject> ThingOf(const GridObjectViewModel* view) {
    return view ? view->GridObject().As<BaseMergeObject>() : nullptr;
}

Signal<>& TapsOn(SceneObject& target) {
    if (auto* button = target.Get<Button>()) return button->OnClicked;
    auto* thing = target.Get<TutorialClickComponent>();
    return (thing ? *thing : target.Add<TutorialClickComponent>()).OnClicked;
}

}  // namespace

std::string TutorialStepTemplate::KeyOf(const std::string& part) const {
    return part + "_" + Tutorial().TutorialId() + "_" + std::to_string(_stepId);
}

std::string TutorialStepTemplate::LocalizedBubbleTitle() const {
    return Loca::Get(LocaTable::Tutorial, KeyOf("title"));
}

std::string TutorialStepTemplate::LocalizedBubbleDescription() const {
    const std::string* text = GetService<LocalizationService>().FindText("Tutorial", KeyOf("description"));
    return text ? *text : "";
}

void TutorialStepTemplate::CheckContent() const {
    if (_displayText) CheckText("Tutorial", KeyOf("title"));
    if (_finishType == TutorialStepFinishType::Click && _pointsAt.empty())
        throw std::runtime_error("pointsAt must say what the player clicks on");
}

void TutorialStepTemplate::Begin() {
    Listen();
    GetService<InputService>().OnSelect.Add(this, &TutorialStepTemplate::MakeRoomForBar);
    SetTargets(FindTargets(_pointsAt, _finishType));
}

void TutorialStepTemplate::FinishStep() {
    _isFinished = true;
    _screen = {};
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
            board.OnMergedObjects.Add(this, [this] { _selectsSource = _displayPointer; });
            return board.OnSpawnedObjectFromSource.Add(this, thing);
        case TutorialStepFinishType::QuestFinished:
            return GetService<QuestService>().OnQuestFinished.Add(this, named);
        case TutorialStepFinishType::PlaceGridObjectFromInventory:
            return board.OnPlaceObjectFromInventory.Add(this, thing);
        case TutorialStepFinishType::SelectGridObject:
            // What is selected already takes another tap as well.
            return GetService<InputService>().OnSelect.Add(this, &TutorialStepTemplate::Selected);
        case TutorialStepFinishType::SellGridObject:
            return board.OnSellObject.Add(this, named);
        case TutorialStepFinishType::PlaceObjectInInventory:
            return GetService<MergeInventoryService>().OnPlacedObjectInInventory.Add(this, named);
    }
}

void TutorialStepTemplate::Selected() {
    auto* view = dynamic_cast<GridObjectViewModel*>(GetService<InputService>().Selected());
    if (auto thing = ThingOf(view)) Happened(thing->TemplateId);
}

/// Whoever plays on wants to know what things are, and the words lie over the bar that tells it.
void TutorialStepTemplate::MakeRoomForBar() {
    constexpr double SecondsToRead = 4;
    auto* selected = GetService<InputService>().Selected();
    const bool isAboutIt = std::ranges::any_of(_targets, [&](const Ref<SceneObject>& target) {
        return target && target->Get<ISelectable>() == selected;
    });
    if (isAboutIt || _seenFor <= SecondsToRead) return;
    // Without a hand nothing would be left of it but cards that explain nothing, and stories that wait.
    if (std::exchange(_displayText, false) && !_displayPointer) FinishStep();
}

void TutorialStepTemplate::Happened(const std::string& identifier) {
    if (!_finishIdentifier.empty() && identifier != _finishIdentifier) return;
    if (++_counter >= _neededCounter) FinishStep();
}

void TutorialStepTemplate::Watch() {
    constexpr double Patience = 2;
    const bool isElsewhere = GameManager::Instance->GameState() != Tutorial().GameState();
    if (isElsewhere && _finishType == TutorialStepFinishType::Click) return FinishStep();
    const bool isInSight = GetService<UIService>().Hud<TutorialHUD>().IsInSight();
    ClearScreen(isInSight);
    if (auto& view = Tutorial().View()) view->SetActive(isInSight);
    if (!isInSight) return;
    _seenFor += App::Clock().Delta();
    SetTargets(FindTargets(_pointsAt, _finishType));
    _lit = FindTargets(_lightsUp, TutorialStepFinishType::SelectGridObject);  // which anything is good for
    if (_finishType == TutorialStepFinishType::DropSource) SelectSource();
    _impossibleFor = IsPossible() ? 0 : _impossibleFor + App::Clock().Delta();
    if (_impossibleFor > Patience) FinishStep();
}

void TutorialStepTemplate::ClearScreen(bool isInSight) {
    if (_canvasGroupsToHide.empty() || isInSight == bool(_screen)) return;
    _screen = isInSight
                  ? ScreenClaim(this, {.Hides = {_canvasGroupsToHide.begin(), _canvasGroupsToHide.end()}})
                  : ScreenClaim();
}

void TutorialStepTemplate::SetTargets(TutorialTargets targets) {
    if (targets == _targets) return;
    std::swap(targets, _targets);
    if (_setFinishIdentifierToStartPointerObject && !_targets.empty())
        if (auto thing = ThingOf(_targets[0]->Get<GridObjectViewModel>()))
            _finishIdentifier = thing->TemplateId;
    if (_finishType != TutorialStepFinishType::Click) return;
    for (auto& earlier : targets)
        if (earlier) TapsOn(*earlier).Remove(this, &TutorialStepTemplate::FinishStep);
    for (auto& target : _targets) TapsOn(*target).Add(this, &TutorialStepTemplate::FinishStep);
}

/// A tap on a source that is not selected only selects it, and nobody understands that. While the hand points
/// at it, it is selected again after a merge, and whenever nothing else is; but what the player selects stays
/// so, for they want to read about it.
void TutorialStepTemplate::SelectSource() {
    auto& input = GetService<InputService>();
    if (_displayPointer && !input.Selected()) _selectsSource = true;
    if (!_selectsSource || _targets.empty() || App::Pointer().Held()) return;
    _selectsSource = false;
    auto& source = _targets.front()->Need<ISelectable>();
    if (input.Selected() != &source) input.ForceSelect(source);  // twice would be a tap
}

}  // namespace game
