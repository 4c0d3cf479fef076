#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "runner/event/RunChoice.h"

namespace game {

class AlpacaRunStartBoosterItem;
struct SelectableAnimal;

/// The boosters, of which each tap takes one along or leaves it here. Of what the player hasn't got, it leads
/// to where there is more. The Tracker asks what it is to bring: anything that is missing in the album, as
/// long as the animal gets there.
class AlpacaRunBoosterChoice : public Component {
 public:
    /// Who runs; what lies too far away for it, the Tracker forgets.
    void SetAnimal(const SelectableAnimal& animal);
    /// Puts what goes along into the choice.
    void AddTo(RunChoice& choice) const;

    void Created() override;

 private:
    void Refresh();
    void Click(BoosterItem booster);
    void OpenTrackerItems();
    bool CanBring(const CollectibleItem& item) const;

    Ref<SceneObject> _boosterItemsContainer;
    Template<AlpacaRunStartBoosterItem> _boosterItemPrefab;
    BOOST_DESCRIBE_CLASS(AlpacaRunBoosterChoice, (Component), (), (),
                         (_boosterItemsContainer, _boosterItemPrefab))

    Map<BoosterItem, Ref<AlpacaRunStartBoosterItem>> _boosterItemsButtons;
    std::vector<BoosterItem> _boosterItems;  // that go along
    Shared<const CollectibleItem> _trackerItem;
    const SelectableAnimal* _animal = nullptr;  // the event's, which outlives this
};

}  // namespace game
