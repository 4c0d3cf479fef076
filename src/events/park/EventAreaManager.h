#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "events/core/EventSettings.h"

namespace game {

class EventObjectComponent;

/// What stands in the park while an event runs, and when it comes.
struct EventObjectConfig {
    Shared<const EventSettings> Event;  // its line in the calendar
    Template<EventObjectComponent> EventPrefab;
    Ref<SceneObject> ObjectPosition;  // below which it is put
    std::string TriggerStatisticKey;  // it comes only once this has been counted, even if to 0. None: at once
    float DelayTimer = 0;             // so many seconds after that
    BOOST_DESCRIBE_CLASS(EventObjectConfig, (),
                         (Event, EventPrefab, ObjectPosition, TriggerStatisticKey, DelayTimer), (), ())
};

/// Where the events of the park have their booths: a part of each place, which sets them up when their events
/// begin, and takes them away when they end. It finds the running events also when the player comes from
/// another place.
class EventAreaManager : public Component {
 public:
    std::vector<EventObjectConfig> EventObjects;

    void Created() override;
    void CheckContent() const;

 private:
    void Begin();
    void CheckActiveEvents();
    bool IsDue(const EventObjectConfig& config) const;
    Routine WaitToActivate(std::size_t index);
    void CreateObject(std::size_t index);

    BOOST_DESCRIBE_CLASS(EventAreaManager, (Component), (EventObjects), (), ())

    struct Place {
        Ref<EventObjectComponent> Object;
        bool IsAwaited = false;
    };
    std::vector<Place> _places;  // for each of EventObjects
};

}  // namespace game
