#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// The canvases that the interface lies on, each for one kind of thing. `UIService` hides and shows them.
enum class CanvasName : std::int32_t {
    Main,
    Beautify,
    Merge,
    Popup,
    Display,
    Top,
    Effect,
    AlpacaRun,
    Resources
};
BOOST_DESCRIBE_ENUM(CanvasName, Main, Beautify, Merge, Popup, Display, Top, Effect, AlpacaRun, Resources)

}  // namespace game
