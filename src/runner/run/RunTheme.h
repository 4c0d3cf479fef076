#pragma once

#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Map.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "runner/event/TrackType.h"

namespace engine {
class Burst;
}

namespace game {

/// The colours of a landscape, by day or in the fog.
struct RunColors {
    Color SkyTop, SkyLow;
    Color Grass, DarkGrass, Way, DarkWay, Edge;
    Color Haze;  // which takes them over towards the hill
    BOOST_DESCRIBE_CLASS(RunColors, (), (SkyTop, SkyLow, Grass, DarkGrass, Way, DarkWay, Edge, Haze), (), ())
};

/// A landscape through which runs lead: its colours, and what the letters of the sections stand for.
/// content/runner/themes.json lists them.
struct RunTheme : Asset {
    TrackType Track = TrackType::Starter;
    RunColors Day, Fog;
    Sprite Hills;                                                  // far away
    OrNone<Template<Burst>> Air;                                   // what floats down ahead of the runner
    Map<std::string, std::vector<Template<SceneObject>>> Letters;  // one of these
    BOOST_DESCRIBE_CLASS(RunTheme, (Asset), (Track, Day, Fog, Hills, Air, Letters), (), ())
    static constexpr std::string_view Needed[] = {"Letters"};
};

}  // namespace game
