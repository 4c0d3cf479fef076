#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "quests/tutorial/SpeechBubblePosition.h"
#include "quests/tutorial/TutorialTargets.h"
#include "quests/tutorial/TutorialTemplate.h"
#include "story/StoryCharacterAnimation.h"
#include "ui/ScreenClaim.h"

namespace game {

/// One step of a tutorial: what is said, what the hand points at, and what the player does to end it.
///
/// It is never a dead end. When what it points at is not there, or can't be used, the player has found
/// another way, and it ends, too; so does one that only points at a button, once they have left the place.
class TutorialStepTemplate : public Component {
 public:
    std::int32_t StepId() const { return _stepId; }
    const TutorialTemplate& Tutorial() const { return *Object().GetInParents<TutorialTemplate>(); }

    bool DisplayText() const { return _displayText; }
    std::string LocalizedBubbleTitle() const;
    /// Empty where the title says it all.
    std::string LocalizedBubbleDescription() const;
    game::StoryCharacterAnimation StoryCharacterAnimation() const { return _storyCharacterAnimation; }
    /// None: the words find a free place themselves.
    std::optional<game::SpeechBubblePosition> SpeechBubblePosition() const { return _speechBubblePosition; }

    /// All that it points at is there. It may still be on its way, such as a reward that flies to its place.
    bool IsPossible() const { return _targets.size() == _pointsAt.size(); }
    /// What the hand leads over, from the first to the last; none for a step that the player does alone.
    TutorialTargets Shown() const { return _displayPointer ? _targets : TutorialTargets(); }
    /// What lies in the light besides.
    const TutorialTargets& Lit() const { return _lit; }
    const std::vector<Vector2Int>& LitCells() const { return _lightsUpCells; }
    /// The hand comes from the left, as to what lies at the right edge of the screen.
    bool DisplayPointerMirror() const { return _displayPointerMirror; }

    /// Of the screen. They stay away until a step shows them, with its end, or the tutorial is over.
    const std::vector<std::string>& PartsToHide() const { return _partsToHide; }
    const std::vector<std::string>& PartsToShow() const { return _partsToShow; }

    /// From now on the player can end it.
    void Begin();
    /// Looks in each frame from then on whether they still can.
    void Watch();
    bool IsFinished() const { return _isFinished; }
    void FinishStep();

    void CheckContent() const;

 private:
    std::string KeyOf(const std::string& part) const;
    void Listen();
    void Happened(const std::string& identifier);
    void Selected();
    void MakeRoomForBar();

    void ClearScreen(bool isInSight);
    void SetTargets(TutorialTargets targets);
    void SelectSource();

    std::int32_t _stepId = 0;
    TutorialStepFinishType _finishType = TutorialStepFinishType::Click;
    std::string _finishIdentifier;  // of the thing or the quest that it takes; empty: any
    /// It takes what the hand points at first, whatever kind of thing that turns out to be.
    bool _setFinishIdentifierToStartPointerObject = false;
    std::int32_t _neededCounter = 1;     // so often
    std::vector<std::string> _pointsAt;  // see TutorialTargets.h
    bool _displayText = true, _displayPointer = true, _displayPointerMirror = false;
    // The light falls on these as well, named likewise, and on these cells of the board.
    std::vector<std::string> _lightsUp;
    std::vector<Vector2Int> _lightsUpCells;
    std::vector<CanvasName> _canvasGroupsToHide;  // while it is in sight
    std::vector<std::string> _partsToHide, _partsToShow;
    game::StoryCharacterAnimation _storyCharacterAnimation = game::StoryCharacterAnimation::Normal;
    std::optional<game::SpeechBubblePosition> _speechBubblePosition;
    BOOST_DESCRIBE_CLASS(TutorialStepTemplate, (Component), (), (),
                         (_stepId, _finishType, _finishIdentifier, _setFinishIdentifierToStartPointerObject,
                          _neededCounter, _pointsAt, _displayText, _displayPointer, _displayPointerMirror,
                          _lightsUp, _lightsUpCells, _canvasGroupsToHide, _partsToHide, _partsToShow,
                          _storyCharacterAnimation, _speechBubblePosition))

    TutorialTargets _targets, _lit;
    ScreenClaim _screen;
    bool _isFinished = false;
    std::int32_t _counter = 0;
    bool _selectsSource = true;               // in place of whatever is selected
    double _seenFor = 0, _impossibleFor = 0;  // seconds
};

}  // namespace game
