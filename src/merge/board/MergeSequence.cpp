#include "merge/board/MergeSequence.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/motion/Tween.h"
#include "merge/board/MergeGridService.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/effects/EffectService.h"
#include "ui/ScreenClaim.h"
#include "ui/sound/SoundService.h"

namespace game {

constexpr double ShrinkSeconds = 0.15;
// Under the light of the burst one thing becomes another: both are small then, but there.
constexpr float Smallest = 0.55f;

void MergeSequence::Start() { _animation = GetService<MergeGridService>().StartRoutine(Animate()); }

Routine MergeSequence::Animate() {
    // What a merge counts for may open by itself: the player sees first what has come of it.
    const ScreenClaim screen(this, {.HoldsPopups = true});
    const Vector3 place = _target->View()->Position();
    _dragged->View()->Withdraw();
    if (_target->State == MergeObjectState::Static) {
        GetService<EffectService>().StartWorldEffect("Effect_Web", {.StartPosition = place, .Duration = 0.5});
        GetService<SoundService>().PlaySound("Effects", "Web_Tear");
    }
    auto& board = GetService<MergeGridService>();
    const auto kind = board.Lines().GetNextLevelMergeObjectTemplate(*_target->Template);
    const bool isDiscovery = !board.IsSeen(*kind);
    Burst(kind->Level, place);
    for (auto& object : {_target, _dragged}) {
        StopTweens(object->View());
        object->View()->EndFlight();  // it may have been on its way from a source
        Tween(object->View()->Picture()).Scale(Smallest, ShrinkSeconds, Ease::InCubic);
    }
    Tween(_dragged->View()).Move(place, ShrinkSeconds);
    co_await Seconds(ShrinkSeconds);

    Merge();
    if (isDiscovery)
        GetService<EffectService>().StartWorldEffect("DiscoveryEffect", {.StartPosition = place});
    if (SceneObject* picture = PictureOfResult()) co_await ShootOut(*picture);
}

/// The better it is, the more stars there are.
void MergeSequence::Burst(int level, Vector3 place) {
    constexpr int HighestWithItsOwn = 6;
    const std::string suffix = level > 2 ? "_" + std::to_string(std::min(level, HighestWithItsOwn)) : "";
    GetService<EffectService>().StartCanvasEffect("MergeSparkleEffect" + suffix,
                                                  {.StartPosition = place, .Duration = 0.5});
}

/// Larger than it is, and down again with all its weight.
Tween MergeSequence::ShootOut(SceneObject& picture) {
    picture.SetLocalScale(Smallest);
    return Tween(picture)
        .Scale({1.2f, 1.36f, 1}, 0.07, Ease::OutQuad)
        .Scale({1.14f, 0.84f, 1}, 0.06, Ease::InQuad)
        .Scale(1, 0.07, Ease::OutQuad);
}

void MergeSequence::Merge() {
    _isMerged = true;  // first, since all who hear of the merge may come back here
    _target = GetService<MergeGridService>().Merge(_target, _dragged);
}

void MergeSequence::EndEarly() {
    if (IsOver()) return;
    _animation.Stop();
    if (!_isMerged) Merge();
    if (SceneObject* picture = PictureOfResult()) {
        StopTweens(*picture);
        picture->SetLocalScale(1);
    }
}

SceneObject* MergeSequence::PictureOfResult() const {
    return _target->View() ? &_target->View()->Picture() : nullptr;
}

}  // namespace game
