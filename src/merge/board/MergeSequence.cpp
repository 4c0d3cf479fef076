#include "merge/board/MergeSequence.h"

#include "core/services/GetService.h"
#include "engine/motion/Tween.h"
#include "merge/board/MergeGridService.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/effects/EffectService.h"

namespace game {

constexpr double ShrinkSeconds = 0.15, GrowSeconds = 0.15;
constexpr float Smallest = 0.1f;

Routine MergeSequence::Run() {
    Vector3 place = _target->View()->Position();
    GetService<EffectService>().StartCanvasEffect("MergeSparkleEffect",
                                                  {.StartPosition = place, .Duration = 0.5});
    for (auto& object : {_target, _dragged}) {
        StopTweens(object->View());
        Tween(object->View()->Picture()).Scale(Smallest, ShrinkSeconds);
    }
    Tween(_dragged->View()).Move(place, ShrinkSeconds);
    co_await Seconds(ShrinkSeconds);
    if (_isOver) co_return;

    Merge();
    SceneObject& picture = _target->View()->Picture();
    picture.SetLocalScale(Smallest);
    co_await Tween(picture).Scale(1, GrowSeconds, Ease::OutBack);
    _isOver = true;
}

void MergeSequence::Merge() {
    _isMerged = true;  // first, since all who hear of the merge may come back here
    _target = GetService<MergeGridService>().Merge(_target, _dragged);
}

void MergeSequence::EndEarly() {
    if (_isOver) return;
    _isOver = true;
    if (!_isMerged) Merge();
    StopTweens(_target->View()->Picture());
    _target->View()->Picture().SetLocalScale(1);
}

}  // namespace game
