#include "events/pass/BattlePassQuests.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"

namespace game {

/// Whoever counts it may have set it back meanwhile.
std::int32_t BattlePassQuests::Amount(const BattlePassQuest& quest) const {
    const std::int32_t* before = _run.CountedBefore.Find(quest.Name());
    const std::int32_t now = GetService<StatisticService>().GetStatisticAmount(quest.QuestStatisticName);
    return std::max(now - (before ? *before : 0), 0);
}

/// An update may have removed some. Once all steps are done, there is nothing left that they could lead to.
std::vector<BattlePassQuests::Quest> BattlePassQuests::Find(
    const std::vector<std::string>& identifiers) const {
    std::vector<Quest> found;
    if (_run.BattlePassStepIndex >= std::ssize(_pass.BattlePassSteps)) return found;
    for (auto& identifier : identifiers) {
        for (auto& quest : _pass.BattlePassQuests)
            if (quest->Name() == identifier) found.push_back(quest);
    }
    return found;
}

std::vector<BattlePassQuests::Quest> BattlePassQuests::CanFinish() const {
    std::vector<Quest> done;
    for (auto& quest : Active()) {
        const std::int32_t times = Amount(*quest) / quest->QuestStatisticAmount;
        const bool isEndless = quest->QuestType == BattlePassQuestType::Endless;
        done.insert(done.end(), isEndless ? times : std::min(times, 1), quest);
    }
    return done;
}

void BattlePassQuests::Finish(const BattlePassQuest& quest) {
    if (quest.QuestType == BattlePassQuestType::Endless) {
        _run.CountedBefore[quest.Name()] += quest.QuestStatisticAmount;
    } else {
        std::erase(_run.ActiveQuestIdentifiers, quest.Name());
        _run.FinishedQuestIdentifiers.push_back(quest.Name());
    }
    CreditEventItem(_pass.NeededInventoryItemName, quest.QuestRewardAmount);
    TrackEvent(_pass.Name() + "_Quest_Finish_" + quest.Name());
}

std::vector<BattlePassQuests::Quest> BattlePassQuests::Renew() {
    _run.QuestEndTime = App::Clock().UtcNow() + TimeSpan::FromDays(_pass.QuestDurationInDays);
    auto finished = CanFinish();
    for (auto& quest : finished) Finish(*quest);
    _run.FinishedQuestIdentifiers.clear();

    const auto active = Active();
    _run.ActiveQuestIdentifiers.clear();
    for (auto& quest : active)
        if (quest->QuestType == BattlePassQuestType::Endless)
            _run.ActiveQuestIdentifiers.push_back(quest->Name());
    Draw(BattlePassQuestType::Endless, _pass.QuestEndlessAmount - _run.ActiveQuestIdentifiers.size());
    Draw(BattlePassQuestType::Normal, _pass.QuestNormalAmount);
    Draw(BattlePassQuestType::Special, _pass.QuestSpecialAmount);
    return finished;
}

void BattlePassQuests::Draw(BattlePassQuestType type, std::int32_t amount) {
    std::vector<Quest> candidates;
    for (auto& quest : _pass.BattlePassQuests) {
        if (quest->QuestType == type && !Contains(_run.ActiveQuestIdentifiers, quest->Name()))
            candidates.push_back(quest);
    }
    for (; amount > 0 && !candidates.empty(); --amount) {
        const auto drawn = candidates.begin() + App::Random().Index(candidates.size());
        _run.CountedBefore[(*drawn)->Name()] =
            GetService<StatisticService>().GetStatisticAmount((*drawn)->QuestStatisticName);
        _run.ActiveQuestIdentifiers.push_back((*drawn)->Name());
        candidates.erase(drawn);
    }
}

}  // namespace game
