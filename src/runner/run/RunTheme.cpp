#include "runner/run/RunTheme.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(RunTheme);

RunColors Lerp(const RunColors& a, const RunColors& b, float share) {
    return {Lerp(a.SkyTop, b.SkyTop, share), Lerp(a.SkyLow, b.SkyLow, share),
            Lerp(a.Grass, b.Grass, share),   Lerp(a.DarkGrass, b.DarkGrass, share),
            Lerp(a.Way, b.Way, share),       Lerp(a.DarkWay, b.DarkWay, share),
            Lerp(a.Edge, b.Edge, share),     Lerp(a.Haze, b.Haze, share)};
}

}  // namespace game
