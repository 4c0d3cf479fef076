#include "events/madness/MergeMadnessViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Slider.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/BaseMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"

namespace game {

REGISTER(MergeMadnessViewModel);

void MergeMadnessViewModel::Created() {
    EventEntry::Created();
    GetService<MergeGridService>().OnMergedObjects.Add(this, &MergeMadnessViewModel::Merged);
}

/// The row is filled anew after each merge.
void MergeMadnessViewModel::ShowPictures() {
    _step = Shown().EventData().CurrentStepIndex;
    _counted = Counted();
}

void MergeMadnessViewModel::Refresh() {
    EventEntry::Refresh();
    _progressSlider->SetValue(Shown().Share());
}

void MergeMadnessViewModel::Merged(BaseMergeObject& thing) {
    if (!Object().ActiveInHierarchy() || !thing.View() || _counted == Counted()) return;
    const bool isStep = _step != Shown().EventData().CurrentStepIndex;
    auto& effects = GetService<EffectService>();
    const Vector3 start = thing.View()->Position(), target = effects.LandingAt(_character->Object());
    effects.StartCanvasEffect<FlyingSparkleEffect>(
        "MergeMadnessEffect", {.StartPosition = start,
                               .TargetPosition = target,
                               .InControlPoint = start + Vector3{0, 1},
                               .OutControlPoint = target + Vector3{0, -1},
                               .Target = _character->Object(),
                               .Duration = 0.6,
                               .OnEffectFinished = {this, [this, isStep] { Receive(isStep); }}});
}

void MergeMadnessViewModel::Receive(bool isStep) {
    _character->SetTrigger(isStep ? "Cleared" : "Finished");
    if (isStep) _confetti->Play();
}

}  // namespace game
