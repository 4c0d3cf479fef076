#pragma once

#include <boost/json/fwd.hpp>

namespace engine {
class SceneObject;
}

/// What a player could say of a thing on the screen: its name, place and size, its text, and whether it can
/// be pressed.
boost::json::object Describe(const engine::SceneObject& object);

/// Everything on the screen that bears a text or can be pressed, in hierarchy order.
boost::json::array ListSeen();
