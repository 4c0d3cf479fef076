#include "quests/tutorial/TutorialTemplate.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "quests/tutorial/TutorialStepTemplate.h"
#include "story/StoryCharacter.h"

namespace game {

REGISTER(TutorialTemplate);

void TutorialTemplate::Init() {
    _isDue = _startStatistic.IsMet();
    GetService<StatisticService>()
        .OnUpdated(_startStatistic.StatisticName)
        .Add(this, [this](std::int32_t amount) {
            if (_isDue || amount != _startStatistic.StatisticAmount) return;
            _isDue = true;
            OnDue.Raise();
        });
}

std::vector<TutorialStepTemplate*> TutorialTemplate::TutorialSteps() const {
    return Object().AllInChildren<TutorialStepTemplate>();
}

}  // namespace game
