#pragma once

#include <vector>

#include "core/services/Service.h"
#include "engine/motion/Tween.h"
#include "merge/hints/ChooseHint.h"
#include "merge/hints/MergeTutorialPointerDisplay.h"

namespace game {

class GridObjectViewModel;

/// Shows players who do nothing on the merge board what they could do: a hand points at it, or two things
/// that merge lean towards each other. A hint goes after some seconds, and at once when anything happens. The
/// longer nobody follows, the rarer they come, so that a game that is left alone comes to rest.
class IdleHint : public Service {
 public:
    void AllRegistered() override;

 private:
    void Restart();
    Routine HintNowAndThen();
    /// The player could follow a hint, and nothing else wants to be seen.
    bool IsIdle() const;

    void ShowHelpEffect();
    void KillHelpEffects();
    Hint LookAtBoard(const SceneObject& storage) const;
    void PointAt(SceneObject& target);
    void LeanTogether(const GridObjectViewModel& a, const GridObjectViewModel& b);

    double _helpTick = 3;          // seconds without a touch before the first hint,
    double _helpTutorialTick = 1;  // and for new players
    BOOST_DESCRIBE_CLASS(IdleHint, (Service), (), (), (_helpTick, _helpTutorialTick))

    RoutineHandle _hints;
    Ref<SceneObject> _target;  // what the hint is about, while there is one
    Ref<MergeTutorialPointerDisplay> _hand;
    std::vector<Tween> _leaning;
};

}  // namespace game
