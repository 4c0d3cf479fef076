#pragma once

#include <limits>

#include "engine/base/Rect.h"
#include "merge/hints/MergeTutorialPointerDisplay.h"
#include "quests/tutorial/TutorialStepTemplate.h"
#include "ui/Hud.h"

namespace game {

class TutorialCutout;
class TutorialSpeechBubbleViewModel;

/// Shows the step of a tutorial: somebody who speaks, a hand, and a shade over everything but what the hand
/// points at, and what the step names besides. It lies over all buttons, and fingers reach what lies behind
/// it. While a popup, a scene or another place has the screen, all of it waits out of sight; hand and shade
/// also while a finger is down, and while rewards fly.
class TutorialHUD : public Hud {
 public:
    /// From now on, instead of the one before; or none.
    void Show(Ref<TutorialStepTemplate> step) { _step = std::move(step); }
    bool IsInSight() const;

    void EveryFrame() override;
    void LateInFrame() override;

 private:
    void Speak(const Ref<TutorialStepTemplate>& step);
    void PointAt(const TutorialTargets& targets);
    std::vector<Rect> PlacesToLight() const;
    Rect PlaceOf(const SceneObject& target) const;
    static Rect CellAt(Vector3 place);

    Ref<TutorialSpeechBubbleViewModel> _tutorialSpeechBubble;
    Ref<TutorialCutout> _tutorialCutout;
    Ref<SceneObject> _pointerParent;
    BOOST_DESCRIBE_CLASS(TutorialHUD, (Hud), (), (), (_tutorialSpeechBubble, _tutorialCutout, _pointerParent))

    Ref<TutorialStepTemplate> _step, _spoken, _lit;
    TutorialTargets _pointedAt;
    double _sinceTouch = std::numeric_limits<double>::infinity();  // seconds
    Ref<MergeTutorialPointerDisplay> _activePointer;
};

}  // namespace game
