#pragma once

#include "core/services/Service.h"
#include "engine/scene/Template.h"
#include "merge/hud/IHeaderEntries.h"

namespace game {

/// The card in the row above the board which says that a mission step is done, so that nobody has to go to
/// the park for its rewards.
class CalendarMissionEntry : public Service, public virtual IHeaderEntries {
 public:
    std::vector<HeaderEntry> HeaderEntries(SceneObject& row) override;

    void AllRegistered() override;

 private:
    Template<SceneObject> _cardTemplate;
    BOOST_DESCRIBE_CLASS(CalendarMissionEntry, (Service), (), (), (_cardTemplate))

    Ref<SceneObject> _card;
};

}  // namespace game
