#pragma once

#include <optional>

#include "core/services/InitializableService.h"
#include "merge/objects/IRemovedItemTypes.h"
#include "quests/QuestSaveData.h"
#include "quests/special/SpecialQuestData.h"

namespace game {

/// Quests that come once in a player's life, one at a time: offered when their time has come, started by the
/// player, who may get something for it, and solved by handing in what they ask for.
class SpecialQuestService : public InitializableService, public virtual IRemovedItemTypes {
 public:
    Signal<const SpecialQuestData&> OnQuestUnlocked, OnQuestStarted, OnQuestFinished;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// None while no quest runs.
    const Shared<const SpecialQuestData>& ActiveSpecialQuest() const { return _active; }
    /// Its wishes, as they are counted and shown; none while no quest runs.
    const Shared<QuestSaveData>& ActiveQuest() const { return _quest; }
    /// Those that wait to be started, the next one first.
    const std::vector<Shared<const SpecialQuestData>>& UnlockedSpecialQuests() const { return _unlocked; }
    /// What finished quests have taken out of play.
    const std::vector<ItemType>& RemovedItemTypes() const override { return _removedItemTypes; }

    /// Starts the next of those that wait. False when there is none, or another one runs.
    bool StartSpecialQuest();
    /// Hands in what the active one asks for. False, and nothing happens, when something is missing.
    bool FinishSpecialQuest();

    void AllRegistered() override;
    void AllInitialized() override;

 private:
    struct SpecialQuestServiceSave {
        std::optional<std::string> ActiveSpecialQuestIdentifier;
        std::vector<std::string> SolvedSpecialQuests;
        BOOST_DESCRIBE_CLASS(SpecialQuestServiceSave, (), (ActiveSpecialQuestIdentifier, SolvedSpecialQuests),
                             (), ())
    };

    Routine Load() override;
    void Unlock();
    void Begin(const Shared<const SpecialQuestData>& data);
    void RemoveTypes(const SpecialQuestData& data);
    void ReplaceLostSource();

    BOOST_DESCRIBE_CLASS(SpecialQuestService, (InitializableService), (), (), ())

    SpecialQuestServiceSave _save;
    Shared<const SpecialQuestData> _active;
    Shared<QuestSaveData> _quest;
    std::vector<Shared<const SpecialQuestData>> _unlocked;
    std::vector<ItemType> _removedItemTypes;
};

}  // namespace game
