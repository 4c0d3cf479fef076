#pragma once

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class OfferSideEntry;

/// Keeps the buttons of offers in the column beside the park, for as long as each offer lasts.
class OfferButtons : public Component {
 public:
    void Created() override;

 private:
    void Listen();
    void Refresh();

    Template<OfferSideEntry> _offerSideEntryPrefab;
    BOOST_DESCRIBE_CLASS(OfferButtons, (Component), (), (), (_offerSideEntryPrefab))

    Map<std::string, Ref<OfferSideEntry>> _buttons;
};

}  // namespace game
