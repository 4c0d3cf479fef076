#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "ui/popup/PageManner.h"
#include "ui/popup/Popup.h"

namespace game {

class AnimalOverviewEntry;

/// All animals of the park, on the whole screen: those that live there, and those who are still to come.
class PopupAnimalOverview : public Popup<> {
 public:
    PopupManner Manner() const override { return PageManner(); }

 private:
    void Fill() override;
    void Refresh();

    Ref<SceneObject> _animalParent;
    Template<AnimalOverviewEntry> _entryPrefab;
    BOOST_DESCRIBE_CLASS(PopupAnimalOverview, (BasePopup), (), (), (_animalParent, _entryPrefab))

    std::vector<Ref<AnimalOverviewEntry>> _animalOverviewEntries;
};

}  // namespace game
