#pragma once

#include <boost/describe/class.hpp>
#include <string>

namespace game {

/// What authors say of an event.
struct EventSettings {
    std::string EventCategory;  // of which only one event runs at a time
    std::string EventIdentifier;
    BOOST_DESCRIBE_CLASS(EventSettings, (), (EventCategory, EventIdentifier), (), ())
};

}  // namespace game
