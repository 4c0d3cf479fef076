#pragma once

#include <functional>
#include <vector>

#include "engine/base/Owner.h"
#include "engine/base/Vector.h"

namespace engine {

/// Tells what a tap is meant for. Who taps on in one place, with less than half a second between two taps,
/// means what lay there at the first one. A button that has come there since, with a popup or in place of
/// another, lets these taps pass, or players would buy and sell what they have never seen.
///
/// After a second of such taps it takes them: quick readers tap through one text after another, and never
/// pause. A button that was there but switched off counts as there. So does the one beside it, when the
/// finger moves over and nothing else has changed.
///
/// A button that comes to do something else says so: `App::Interface().TakeForNew(*_button)`. A list that is
/// refreshed keeps its entries, or they count as new.
///
/// Owned by the interface. The world behind it takes every tap: there a second one costs no more than some
/// energy.
class OngoingTaps {
 public:
    /// Things are known by their lives, so that nothing made later passes for one; none is the world.
    using ThingAt = std::function<Life(Vector2)>;

    /// A finger comes down. Says whether it means what lies there now.
    bool Begin(Vector2 where, double now, const ThingAt& thingAt);
    /// It is lifted.
    void End(Vector2 where, double now, const ThingAt& thingAt);
    /// The thing does something else from now on, as if it had only just come.
    void TakeForNew(const Life& thing);

 private:
    struct Place {
        Vector2 Latest;
        double TapEnded;
        Life Meant;
        Life Newcomer = Life::None();  // lets taps pass
        double NewcomerSeen = 0;       // when it was tapped first

        bool Means(const Life& thing, double now, const ThingAt& thingAt);
    };
    std::vector<Place> _places;  // the latest comes last; there are several because two thumbs tap in turn
};

}  // namespace engine
