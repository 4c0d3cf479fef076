#pragma once

#include "park/data/BeautifyState.h"
#include "quests/QuestSaveData.h"

namespace game {

class BeautifyObjectVisual;
class QuestService;

/// The quests that pay for the park's stages, in the quests' record. Nobody writes them: each stage whose
/// price is nothing but things of the board has a series, with a quest for each part of the price. Its road,
/// which ParkQuests.cpp tells in this order:
///
///     the stage opens -> Begin -> two quests run at a time -> Continue -> all are delivered -> Complete
///                     -> the stage is paid for -> Pay -> it is built -> Finish
///
/// Made by `QuestService`, which owns the record, for each thing that happens.
class ParkQuests {
 public:
    ParkQuests(QuestService& quests, QuestSave& save) : _quests(quests), _save(save) {}

    /// Makes the series of all stages, each as far as the loaded record has it. An update of the game may
    /// have changed them since, or taken them out.
    void Restore();
    /// Goes on with whatever waits: stages that are open already, and those that could not be paid for.
    void CatchUp();

    void StageChanged(const BeautifyObjectVisual& stage, BeautifyState state);
    void QuestDelivered(const QuestSaveData& quest);
    void PayAll();

 private:
    void Begin(QuestSeriesSaveData& series);
    void Continue(QuestSeriesSaveData& series);
    void Complete(QuestSeriesSaveData& series);
    void Pay(const QuestSeriesSaveData& series);
    void Finish(QuestSeriesSaveData& series);

    QuestService& _quests;
    QuestSave& _save;
};

}  // namespace game
