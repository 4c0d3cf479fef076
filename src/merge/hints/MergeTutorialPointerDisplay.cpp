#include "merge/hints/MergeTutorialPointerDisplay.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "ui/effects/EffectService.h"

namespace game {

REGISTER(MergeTutorialPointerDisplay);

namespace {

/// On the interface, which is seen from the same place as the board, but not as the park.
Vector3 PlaceOf(const SceneObject& target) {
    const auto place = App::Stage().PlaceOnScreen(target);
    return place ? GetService<EffectService>().OnCanvas(*place) : target.Position();
}

}  // namespace

void MergeTutorialPointerDisplay::Refresh() {
    Object().SetLocalScale({Data().Mirror ? -1.0f : 1.0f, 1, 1});
    if (Data().AdditionalTargets.empty()) return Start(Point());
    Way way = Data().AdditionalTargets;
    way.insert(way.begin(), Target());
    Start(Lead(std::move(way), _speedPerDistance, false));
}

void MergeTutorialPointerDisplay::StartInventoryAnimation(float speed, Ref<SceneObject> from,
                                                          Ref<SceneObject> to) {
    Start(Lead({std::move(from), std::move(to)}, speed, true));
}

void MergeTutorialPointerDisplay::Start(Routine animation) {
    _animation.Stop();
    StopTweens(*this);
    _animation = StartRoutine(std::move(animation));
}

void MergeTutorialPointerDisplay::UpdatePosition() {
    if (!_leads && Target()) Object().SetPosition(PlaceOf(*Target()));
}

Routine MergeTutorialPointerDisplay::Point() {
    _leads = false;
    co_await Seconds(_pointerAnimation->Play("TutorialPointer_FadeIn"));
    _pointerAnimation->Play("TutorialPointer_Loop");
}

Routine MergeTutorialPointerDisplay::Lead(Way way, float speed, bool jumps) {
    _leads = true;
    for (;;) {
        Object().SetPosition(PlaceOf(*way.front()));
        if (jumps) Jump(*way.front());
        co_await Seconds(_pointerAnimation->Play("TutorialPointer_FadeIn"));
        for (std::size_t i = 1; i < way.size(); ++i) {
            const Vector3 from = PlaceOf(*way[i - 1]), to = PlaceOf(*way[i]);
            co_await Tween(*this).Move(to, (to - from).Length() * speed, Ease::InOutSine);
        }
        if (jumps) Jump(*way.back());
        co_await Seconds(_pointerAnimation->Play("TutorialPointer_FadeOut"));
    }
}

void MergeTutorialPointerDisplay::Jump(SceneObject& target) {
    _jump.Finish();
    _jump = Tween(target).PunchScale({0.2f, 0.2f, 0.2f}, 0.5, 2, 1, Ease::InOutBack);
}

/// Where it is, and from whatever its clips have come to.
Tween MergeTutorialPointerDisplay::Disappear() {
    SetTarget(nullptr);
    _animation.Stop();
    StopTweens(*this);
    _jump.Finish();
    _pointerAnimation->Stop();
    return Tween(_pointerAnimation).Alpha(0, 0.2);
}

}  // namespace game
