#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/GameState.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace engine {
class Group;
}

namespace game {

struct StoryCharacter;
class TutorialStepTemplate;

/// A tutorial as its authors made it, with its steps below it. It begins when something has been counted so
/// often; `TutorialService` plays it, and takes it out of the scene once it is over.
class TutorialTemplate : public Component {
 public:
    /// It may begin from now on, as far as counts go.
    Signal<> OnDue;

    const std::string& TutorialId() const { return _tutorialId; }
    /// Leaves in the statistics that nobody needs it any more.
    std::string FinishedStatistic() const { return "finished_" + _tutorialId; }
    const StoryCharacter& TutorialCharacter() const { return *_tutorialCharacter; }
    game::GameState GameState() const { return _gameState; }
    bool CancelOnUnfinished() const { return _cancelOnUnfinished; }
    bool ResetOnUnfinished() const { return _resetOnUnfinished; }
    /// What the park's camera shows while it begins, or nothing.
    const std::string& BeautifyObject() const { return _beautifyObject; }
    /// From where the park is seen until its end, or none.
    const Ref<SceneObject>& View() const { return _view; }

    /// Begins to count. A count that has gone past its amount before is good enough, one that jumps over it
    /// while the game runs is not.
    void Init();
    bool IsDue() const { return _isDue; }
    /// The player does already what it would teach.
    bool IsKnown() const { return _hideStatistic.IsMet(); }

    std::vector<TutorialStepTemplate*> TutorialSteps() const;

    /// Takes parts of the screen out of sight, by their names, until they are shown or it is over.
    void Hide(const std::vector<std::string>& parts);
    void Show(const std::vector<std::string>& parts);

    void Created() override;
    void Destroyed() override;
    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"tutorialId"};

 private:
    std::string _tutorialId;  // also part of its texts' keys
    Shared<const StoryCharacter> _tutorialCharacter;
    game::GameState _gameState = game::GameState::MergeGrid;
    StatisticCondition _startStatistic, _hideStatistic;
    // Whoever leaves the game in the middle doesn't see the rest,
    bool _cancelOnUnfinished = false;
    bool _resetOnUnfinished = false;  // or sees all of it once more
    std::string _beautifyObject;
    Optional<SceneObject> _view;  // with a `CutsceneCamera`, and measured in the park's world
    BOOST_DESCRIBE_CLASS(TutorialTemplate, (Component), (), (),
                         (_tutorialId, _tutorialCharacter, _gameState, _startStatistic, _hideStatistic,
                          _cancelOnUnfinished, _resetOnUnfinished, _beautifyObject, _view))

    bool _isDue = false;
    Map<std::string, Ref<Group>> _hidden;
};

}  // namespace game
