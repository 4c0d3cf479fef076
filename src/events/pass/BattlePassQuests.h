#pragma once

#include <string>
#include <vector>

#include "events/pass/EventDataBattlePass.h"

namespace game {

/// The quests of a pass's run: draws them, and pays those that are done. It only looks at the run's record,
/// so it is made whenever somebody asks for it.
class BattlePassQuests {
 public:
    using Quest = Shared<const BattlePassQuest>;

    BattlePassQuests(EventDataBattlePass& run, const BattlePassTemplate& pass) : _run(run), _pass(pass) {}

    std::vector<Quest> Active() const { return Find(_run.ActiveQuestIdentifiers); }
    /// Those of this period that are paid.
    std::vector<Quest> Finished() const { return Find(_run.FinishedQuestIdentifiers); }
    /// How often the player has done what the quest counts, since it came.
    std::int32_t Amount(const BattlePassQuest& quest) const;
    /// Those that are done, an endless one as often as it is.
    std::vector<Quest> CanFinish() const;

    /// Pays it.
    void Finish(const BattlePassQuest& quest);
    /// Pays what is done, and draws new quests for the next period. Returns those that were paid.
    std::vector<Quest> Renew();

 private:
    std::vector<Quest> Find(const std::vector<std::string>& identifiers) const;
    void Draw(BattlePassQuestType type, std::int32_t amount);

    EventDataBattlePass& _run;
    const BattlePassTemplate& _pass;
};

}  // namespace game
