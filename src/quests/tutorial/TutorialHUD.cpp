#include "quests/tutorial/TutorialHUD.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "merge/board/MergeGridService.h"
#include "park/hud/BeautifyHUD.h"
#include "quests/tutorial/TutorialCutout.h"
#include "quests/tutorial/TutorialSpeechBubbleViewModel.h"
#include "quests/tutorial/TutorialTemplate.h"
#include "ui/display/DisplayService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(TutorialHUD);

bool TutorialHUD::IsInSight() const {
    return _step && _step->Tutorial().GameState() == GameManager::Instance->GameState() &&
           !GetService<PopupService>().IsAnyPopupOpen() && !GetService<UIService>().Screen().Shows;
}

void TutorialHUD::EveryFrame() {
    const Ref<TutorialStepTemplate> step = IsInSight() ? _step : nullptr;
    const bool speaks = step && step->DisplayText() && (step == _spoken || step->IsPossible());
    Speak(speaks ? step : nullptr);
    constexpr double SecondsToLook = 0.4;  // at what the finger has done
    _sinceTouch = App::Pointer().Held() ? 0 : _sinceTouch + App::Clock().Delta();
    // Nor does the light go out over rewards that fly.
    const bool mayPoint = _sinceTouch > SecondsToLook && GetService<PopupGate>().IsPlayerFree();
    _lit = mayPoint ? step : nullptr;
    auto targets = _lit ? _lit->Shown() : TutorialTargets();
    if (Contains(targets, nullptr)) targets.clear();  // the step looks for others in a moment
    PointAt(targets);
}

void TutorialHUD::LateInFrame() {
    std::vector<Rect> places = PlacesToLight();
    _tutorialCutout->Show(places);
    // What is being carried passes below the words, once they stand somewhere.
    if (!_spoken || (_tutorialSpeechBubble->IsPlaced() && GetService<InputService>().Dragging())) return;
    const SceneObject& merge = GetService<UIService>().Hud<BeautifyHUD>().ButtonMerge().Object();
    if (merge.ActiveInHierarchy()) places.push_back(PlaceOf(merge));
    _tutorialSpeechBubble->Avoid(places);
}

std::vector<Rect> TutorialHUD::PlacesToLight() const {
    std::vector<Rect> places;
    for (auto& target : _pointedAt) places.push_back(PlaceOf(*target));
    if (_lit) {
        for (auto& thing : _lit->Lit())
            if (thing) places.push_back(PlaceOf(*thing));
        for (Vector2Int cell : _lit->LitCells())
            places.push_back(CellAt(MergeGridService::GetCellWorldPosition(cell)));
    }
    // Whoever has dragged the park away from it looks for it by light.
    std::erase_if(places, [&](const Rect& place) {
        const Rect seen = Overlap(place, Object().Area()->Bounds());
        return seen.width <= 0 || seen.height <= 0;
    });
    return places;
}

Rect TutorialHUD::PlaceOf(const SceneObject& target) const {
    if (!target.Area()) return CellAt(target.Position());
    const Rect bounds = target.Area()->Bounds();
    const Vector2 corner = Object().ToLocal(target.ToWorld({bounds.x, bounds.y})).xy();
    const Vector2 other = Object().ToLocal(target.ToWorld({bounds.Right(), bounds.Top()})).xy();
    return {corner.x, corner.y, other.x - corner.x, other.y - corner.y};
}

/// Things of the world fill one.
Rect TutorialHUD::CellAt(Vector3 place) {
    const Camera& camera = GetService<InputService>().InputMode()->Camera();
    const float size = 1 / camera.UnitsPerScreenUnit();
    const Vector2 middle = camera.WorldToScreen(place).xy() - ScreenSize / 2;
    return {middle.x - size / 2, middle.y - size / 2, size, size};
}

void TutorialHUD::Speak(const Ref<TutorialStepTemplate>& step) {
    if (!step) _tutorialSpeechBubble->FadeOut();  // whatever was said, for that step may be gone by now
    if (step && step != _spoken) _tutorialSpeechBubble->FadeIn(*step);
    _spoken = step;
}

void TutorialHUD::PointAt(const TutorialTargets& targets) {
    if (targets == _pointedAt) return;
    _pointedAt = targets;
    if (auto pointer = std::exchange(_activePointer, nullptr)) pointer->Remove();
    if (targets.empty()) return;
    // Whoever has scrolled one away would look for it in vain.
    for (auto& target : targets)
        if (auto* row = target->GetInParents<ScrollView>()) row->Reveal(*target->Area());
    const bool isInPark = GameManager::Instance->GameState() == GameState::Beautify;
    _activePointer = GetService<DisplayService>().InitDisplay<MergeTutorialPointerDisplay>(
        *_pointerParent, {.DisplayTarget = targets[0]},
        {.AdditionalTargets = {targets.begin() + 1, targets.end()}, .Mirror = _step->DisplayPointerMirror()},
        isInPark ? "BeautifyTutorialPointerDisplay" : "MergeTutorialPointerDisplay");
}

}  // namespace game
