#pragma once

#include <vector>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "events/core/EventEntry.h"
#include "merge/hud/IHeaderEntries.h"

namespace game {

/// The entries of running events in the row above the board.
class EventCards : public Service, public virtual IHeaderEntries {
 public:
    std::vector<HeaderEntry> HeaderEntries(SceneObject& row) override;

    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(EventCards, (Service), (), (), ())

    Map<std::string, Ref<BaseEventEntry>> _cards;
};

}  // namespace game
