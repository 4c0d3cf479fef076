#include "engine/ui/OngoingTaps.h"

#include <algorithm>

namespace engine {
namespace {

constexpr double LongestPause = 0.5, LongestRest = 1;  // seconds
constexpr float Nearby = 100;                          // between two taps in one place, in canvas units

}  // namespace

bool OngoingTaps::Begin(Vector2 where, double now, const ThingAt& thingAt) {
    std::erase_if(_places, [&](const Place& place) { return now - place.TapEnded >= LongestPause; });
    auto place = std::ranges::find_if(
        _places, [&](const Place& known) { return (known.Latest - where).Length() < Nearby; });
    if (place == _places.end()) {
        _places.push_back({.Latest = where, .TapEnded = now, .Meant = thingAt(where)});
        return true;
    }
    std::rotate(place, place + 1, _places.end());
    const bool isMeant = _places.back().Means(thingAt(where), now, thingAt);
    _places.back().Latest = where;
    return isMeant;
}

bool OngoingTaps::Place::Means(const Life& thing, double now, const ThingAt& thingAt) {
    const bool wasThere = thing == Meant || thing == Life::None() || thingAt(Latest) == Meant;
    if (!wasThere && !(thing == Newcomer)) {
        Newcomer = thing;
        NewcomerSeen = now;
    }
    if (!wasThere && now - NewcomerSeen < LongestRest) return false;
    Meant = thing;
    Newcomer = Life::None();
    return true;
}

void OngoingTaps::End(Vector2 where, double now, const ThingAt& thingAt) {
    if (_places.empty()) return;
    Place& place = _places.back();
    place.TapEnded = now;
    if (!(place.Meant == Life::None())) return;
    // A thing of the world was dragged there, be it onto a button, which is there already.
    if ((place.Latest - where).Length() >= Nearby) place.Meant = thingAt(where);
    place.Latest = where;
}

void OngoingTaps::TakeForNew(const Life& thing) {
    for (Place& place : _places) {
        if (place.Meant == thing) place.Meant = Life();  // nobody's
    }
}

}  // namespace engine
