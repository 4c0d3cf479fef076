#include "merge/hints/IdleHint.h"

#include <algorithm>
#include <limits>

#include "core/GameManager.h"
#include "core/IParkLevel.h"
#include "core/items/InventoryService.h"
#include "core/ITutorial.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "merge/board/MergeGridService.h"
#include "merge/hints/ChooseHint.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/objects/INeededObjects.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/display/DisplayService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(IdleHint);

void IdleHint::AllRegistered() {
    auto& input = GetService<InputService>();
    for (auto* touch :
         {&input.OnClick, &input.OnUIClick, &input.OnSelect, &input.OnDragStart, &input.OnDragEnd})
        touch->Add(this, &IdleHint::Restart);
    auto& popups = GetService<PopupService>();
    popups.OnPopupOpened.Add(this, &IdleHint::Restart);
    popups.OnPopupClosed.Add(this, &IdleHint::Restart);
    GetService<MergeGridService>().OnMergeGridUpdated.Add(this, &IdleHint::Restart);
    GameManager::Instance->OnChangeGameState.Add(this, &IdleHint::Restart);
}

void IdleHint::Restart() {
    if (!TakesPart()) return;  // the game ends
    _hints.Stop();
    KillHelpEffects();
    if (GetService<MergeGridService>().MergeGridActive()) _hints = StartRoutine(HintNowAndThen());
}

Routine IdleHint::HintNowAndThen() {
    constexpr int LastLevelOfNewPlayers = 3;
    const bool isNewPlayer = GetService<IParkLevel>().BeautifyLevel() <= LastLevelOfNewPlayers;
    for (double pause = isNewPlayer ? _helpTutorialTick : _helpTick;;) {
        co_await Seconds(pause);
        if (!IsIdle()) continue;
        pause *= 2;
        ShowHelpEffect();
        if (!_target) continue;
        constexpr double HintSeconds = 4;
        const double end = App::Clock().GameSeconds() + HintSeconds;
        co_await Until{[this, end] {
            return App::Clock().GameSeconds() >= end || !IsIdle() || !_target ||
                   !_target->ActiveInHierarchy();
        }};
        KillHelpEffects();
    }
}

bool IdleHint::IsIdle() const {
    return !App::Pointer().Held() && GetService<InputService>().InputAllowed() &&
           !GetService<PopupService>().IsAnyPopupOpen() && !GetService<ITutorial>().TutorialCurrentlyActive();
}

void IdleHint::ShowHelpEffect() {
    auto& hud = GetService<UIService>().Hud<MergeGridHUD>();
    if (SceneObject* entry = hud.HeaderWidget().HintTarget()) return PointAt(*entry);

    SceneObject& storage = hud.MergeInventoryButton().Object();
    const Hint hint = LookAtBoard(storage);
    if (!hint.Object) return;
    const GridObjectViewModel& thing = *hint.Object->View();
    if (hint.Partner) return LeanTogether(thing, *hint.Partner->View());
    PointAt(thing.Object());
    constexpr float SecondsPerCell = 0.2f;
    if (hint.IsForStorage) _hand->StartInventoryAnimation(SecondsPerCell, _target, storage);
}

Hint IdleHint::LookAtBoard(const SceneObject& storage) const {
    auto& board = GetService<MergeGridService>();
    const std::int32_t energy =
        board.IsEndlessEnergyActive()
            ? std::numeric_limits<std::int32_t>::max()
            : GetService<InventoryService>().GetInventoryItemStackableAmount("Energy");
    const bool takesThings = storage.ActiveInHierarchy() && !GetService<MergeInventoryService>().IsFull();
    return ChooseHint(board, GetService<INeededObjects>(), energy,
                      takesThings ? std::optional(storage.Position()) : std::nullopt);
}

void IdleHint::PointAt(SceneObject& target) {
    _target = target;
    _hand = GetService<DisplayService>().InitDisplay<MergeTutorialPointerDisplay>(
        GetService<UIService>().Hud<MergeGridHUD>().Object(), {.DisplayTarget = _target});
}

/// Only their pictures move, so that fingers find them in their cells. Each has a tween of its own, because
/// one that leaves the board ends all that moves it.
void IdleHint::LeanTogether(const GridObjectViewModel& a, const GridObjectViewModel& b) {
    _target = a.Object();
    constexpr float LongestWay = 0.25f;  // they shall not cover their neighbours
    const Vector3 apart = b.Position() - a.Position();
    const Vector3 way = apart * std::min(1.0f / 8, LongestWay / apart.Length());
    for (auto& [view, to] : {std::pair(&a, way), std::pair(&b, way * -1)})
        _leaning.push_back(Tween(view->Picture()).LocalMove(to, 0.5, Ease::InOutSine).BackAndForth().Calm());
}

void IdleHint::KillHelpEffects() {
    _target = nullptr;
    for (Tween& leaning : std::exchange(_leaning, {})) leaning.Finish();
    if (auto hand = std::exchange(_hand, nullptr)) hand->Remove();
}

}  // namespace game
