#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "merge/objects/BaseMergeObject.h"
#include "story/StoryCharacterAnimation.h"

namespace game {

class TutorialTemplate;

/// What the player does to end a step.
enum class TutorialStepFinishType : std::int32_t {
    Click = 0,  // on the button that the hand points at, which does its own work as well
    Merge = 1,
    DropSource = 2,
    QuestFinished = 3,
    PlaceGridObjectFromInventory = 4,  // also a reward that waited above the board
    SelectGridObject = 5,
    SellGridObject = 6,
    PlaceObjectInInventory = 7,
};
BOOST_DESCRIBE_ENUM(TutorialStepFinishType, Click, Merge, DropSource, QuestFinished,
                    PlaceGridObjectFromInventory, SelectGridObject, SellGridObject, PlaceObjectInInventory)

/// One step of a tutorial: what is said, what the hand points at, and what the player does to end it.
///
/// It is never a dead end. When what it points at is not there, or can't be used, the player has found
/// another way, and it ends, too.
class TutorialStepTemplate : public Component {
 public:
    using Targets = std::vector<Ref<SceneObject>>;

    std::int32_t StepId() const { return _stepId; }
    const TutorialTemplate& Tutorial() const { return *Object().GetInParents<TutorialTemplate>(); }

    bool DisplayText() const { return _displayText; }
    std::string LocalizedBubbleTitle() const { return Text("title"); }
    std::string LocalizedBubbleDescription() const { return Text("description"); }
    game::StoryCharacterAnimation StoryCharacterAnimation() const { return _storyCharacterAnimation; }

    /// What the hand leads over, from the first to the last; none for a step that the player does alone.
    Targets Shown() const { return _displayPointer ? _targets : Targets(); }

    /// From now on the player can end it.
    void Begin();
    bool IsFinished() const { return _isFinished; }
    void FinishStep() { _isFinished = true; }

    void EveryFrame() override;

 private:
    std::string Text(const std::string& part) const;
    void Listen();
    void Happened(const std::string& identifier);
    void SelectionChanged();

    bool IsPossible() const;
    bool IsPossibleWith(const BaseMergeObject& thing) const;
    std::vector<Shared<BaseMergeObject>> Things() const;
    Targets FindTargets() const;
    void SetTargets(Targets targets);

    std::int32_t _stepId = 0;
    TutorialStepFinishType _finishType = TutorialStepFinishType::Click;
    std::string _finishIdentifier;    // of the thing or the quest that it takes; empty: any
    std::int32_t _neededCounter = 1;  // so often
    /// Kinds of things on the board ("plant_1"), any thing of a state that only merges ("Free"), or buttons
    /// by their names ("buttonMerge").
    std::vector<std::string> _pointsAt;
    bool _displayText = true, _displayPointer = true;
    game::StoryCharacterAnimation _storyCharacterAnimation = game::StoryCharacterAnimation::Normal;
    BOOST_DESCRIBE_CLASS(TutorialStepTemplate, (Component), (), (),
                         (_stepId, _finishType, _finishIdentifier, _neededCounter, _pointsAt, _displayText,
                          _displayPointer, _storyCharacterAnimation))

    Targets _targets;
    bool _hasBegun = false, _isFinished = false;
    std::int32_t _counter = 0;
    double _impossibleFor = 0;  // seconds
};

}  // namespace game
