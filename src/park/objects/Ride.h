#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Leads the objects below it round and round, one behind the other: the cabins of a Ferris wheel, the wagons
/// of a train. They stay upright, and as near to the viewer as the ride itself.
class Ride : public Component {
 public:
    void Created() override;
    void Activated() override;
    void EveryFrame() override;

    /// Throws when it leads nowhere.
    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"seconds"};

 private:
    /// The place after that distance, as seen on the screen.
    Vector2 At(float distance) const;

    /// To the right and up from its object, in world units. It ends where it begins.
    std::vector<Vector2> _way;
    float _seconds = 20;  // for all of it
    float _gap = 0;       // between two of them; 0 spreads them evenly
    BOOST_DESCRIBE_CLASS(Ride, (Component), (), (), (_way, _seconds, _gap))

    double _start = 0;
    std::vector<float> _distances;  // from the start to each point, and back to the start
};

}  // namespace game
