#pragma once

#include <vector>

#include "core/services/Service.h"
#include "engine/scene/Template.h"
#include "merge/hud/IHeaderEntries.h"
#include "quests/views/QuestViewModel.h"

namespace game {

class BaseMergeObject;
class SpecialQuestStartViewModel;

/// Shows the wishes in the row above the board: those for coins, the most advanced first, then the special
/// one, and who has another one to offer. The cards' buttons deliver here. What a quest brings is paid at
/// once; the cards only show it.
class QuestEntries : public Service, public virtual IHeaderEntries {
 public:
    std::vector<HeaderEntry> HeaderEntries(SceneObject& row) override;
    /// While a card says goodbye.
    bool HoldsHeader() const override;

    void AllRegistered() override;

 private:
    void Refresh();
    void EventsChanged();
    void RememberDelivered(const std::vector<Shared<BaseMergeObject>>& things);
    void Deliver(const Ref<QuestViewModel>& card);

    void UpdateCards(SceneObject& row);
    void AddCard(const Shared<QuestSaveData>& quest, SceneObject& row);

    Template<QuestViewModel> _questViewModelPrefab, _specialQuestViewModelPrefab;
    Template<SpecialQuestStartViewModel> _specialQuestStartViewModelPrefab;
    BOOST_DESCRIBE_CLASS(QuestEntries, (Service), (), (),
                         (_questViewModelPrefab, _specialQuestViewModelPrefab,
                          _specialQuestStartViewModelPrefab))

    std::vector<Ref<QuestViewModel>> _cards;  // from left to right
    Ref<SpecialQuestStartViewModel> _offer;
    std::vector<DeliveredThing> _delivered;  // by the button that is being pressed
};

}  // namespace game
