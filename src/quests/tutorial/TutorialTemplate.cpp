#include "quests/tutorial/TutorialTemplate.h"

#include <algorithm>
#include <functional>
#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "park/map/BiomeService.h"
#include "quests/tutorial/TutorialStepTemplate.h"
#include "story/scenes/CutsceneCamera.h"
#include "story/StoryCharacter.h"
#include "ui/UIService.h"

namespace game {

REGISTER(TutorialTemplate);

/// Its view leads the park's camera as long as it is active.
void TutorialTemplate::Created() {
    if (_view) _view->SetActive(false);
}

void TutorialTemplate::CheckContent() const {
    for (auto* camera : Object().AllInChildren<CutsceneCamera>(true))
        if (_view != &camera->Object())
            throw std::runtime_error("its view of the park has to be a child named \"view\"");
    const auto steps = TutorialSteps();
    if (std::ranges::adjacent_find(steps, std::greater_equal(), &TutorialStepTemplate::StepId) != steps.end())
        throw std::runtime_error("each step needs a higher \"stepId\" than the one before it");
    if (_startStatistic.StatisticName.empty())
        throw std::runtime_error("without a \"startStatistic\" it would never begin");
    if (_gameState == game::GameState::AlpacaRun)
        throw std::runtime_error("it would never begin in a run; its \"gameState\" is MergeGrid or Beautify");
    if (!Object().Parent()) return;
    const auto all = Object().Parent()->AllInChildren<TutorialTemplate>();
    if (std::ranges::count(all, _tutorialId, &TutorialTemplate::TutorialId) > 1)
        throw std::runtime_error("there is another \"" + _tutorialId +
                                 "\", so only one of them would ever be seen");
}

void TutorialTemplate::Init() {
    if (_view) _view->SetPosition(GetService<BiomeService>().ParkWorld().ToWorld(_view->LocalPosition()));
    _isDue = _startStatistic.IsMet();
    const std::int32_t needed = std::max(1, _startStatistic.StatisticAmount);  // without an amount, the first
    GetService<StatisticService>()
        .OnUpdated(_startStatistic.StatisticName)
        .Add(this, [this, needed](std::int32_t amount) {
            if (_isDue || amount != needed) return;
            _isDue = true;
            OnDue.Raise();
        });
}

std::vector<TutorialStepTemplate*> TutorialTemplate::TutorialSteps() const {
    return Object().AllInChildren<TutorialStepTemplate>();
}

/// With a group of its own, for others fade them with theirs.
void TutorialTemplate::Hide(const std::vector<std::string>& parts) {
    for (auto& name : parts) {
        SceneObject* part = GetService<UIService>().Object().Find(name);
        if (!part || _hidden.Contains(name)) continue;
        auto& group = part->Add<Group>();
        group.SetAlpha(0);
        _hidden[name] = group;
    }
}

void TutorialTemplate::Show(const std::vector<std::string>& parts) {
    for (auto& name : parts) {
        auto* group = _hidden.Find(name);
        if (group && *group) (*group)->SetAlpha(1);
        _hidden.Remove(name);
    }
}

void TutorialTemplate::Destroyed() {
    for (auto& [name, group] : _hidden)
        if (group) group->SetAlpha(1);
}

}  // namespace game
