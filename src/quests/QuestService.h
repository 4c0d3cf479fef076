#pragma once

#include "core/services/InitializableService.h"
#include "merge/objects/INeededObjects.h"
#include "quests/coin/CoinQuests.h"
#include "quests/ObjectiveCounter.h"
#include "quests/park/ParkQuests.h"

namespace game {

/// The wishes of the park's people. Those for coins stand above the board, those of a series pay for a stage
/// of the park. What lies on the board decides how far each is: everything is counted whenever the board
/// changes. Making them, and what they lead to, is up to `CoinQuests` and `ParkQuests`.
class QuestService : public InitializableService, public virtual INeededObjects {
 public:
    /// Quests have come or gone, or one is farther than before.
    Signal<> OnActiveQuestsUpdated;
    Signal<QuestSeriesSaveData&> OnQuestSeriesStarted;
    Signal<const std::string& /*identifier*/> OnQuestFinished;
    /// All of a series is delivered. Raised once more when the stage that it pays for is built.
    Signal<const std::string& /*identifier*/> OnQuestSeriesFinished;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// Those of the park first.
    std::vector<Shared<QuestSeriesSaveData>> ActiveQuestSeries() const;
    /// Also the special one, which comes last.
    std::vector<Shared<QuestSaveData>> GetAllCurrentQuests() const;
    /// The coins that it pays; 0 for other quests.
    std::int32_t GetCoinQuestReward(const QuestSaveData& quest) const;
    /// All that it pays: the coins, what else its authors have written, and what events add while they run.
    std::vector<CountedItem> RewardsFor(const QuestSaveData& quest) const;
    Demand DemandFor(const MergeObjectTemplate& kind) const override;

    /// Hands in what the quest asks for, and pays. False, and nothing happens, when something is missing.
    bool TryFinishQuest(Shared<QuestSaveData> quest);

    /// Counts again what lies on the board, and tells of it. For whoever has changed a quest.
    void UpdateQuests();

    void AllRegistered() override;
    void AllInitialized() override;

 private:
    Routine Load() override;
    ParkQuests Park() { return {*this, _questSave}; }
    template <class Visit>
    void VisitCurrentQuests(const Visit& visit) const;
    void Renew();
    bool CountObjectives();
    void ActiveQuestsUpdated();
    void FinishCoinQuest(const QuestSaveData& quest);

    CoinQuests::Settings _coinQuests;
    BOOST_DESCRIBE_CLASS(QuestService, (InitializableService), (), (), (_coinQuests))

    QuestSave _questSave;
    std::vector<CoinQuests::Predefined> _predefined;
    ObjectiveCounter _counter;
    /// What is asked for. All things of the board look here at each change.
    std::vector<std::pair<const MergeObjectTemplate*, Demand>> _demands;
};

}  // namespace game
