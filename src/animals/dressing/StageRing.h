#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/draw/WorldVisual.h"
#include "engine/paint/Picture.h"

namespace game {

/// Equal things in a circle on a round stage that is seen from above at a slant. They turn with it: those
/// behind the animal are smaller than those before it.
class StageRing : public WorldVisual {
 public:
    /// Degrees; more of them lead what is in front to the right.
    void SetHeading(float degrees);

    void Draw(Drawing& drawing) const override;

    static constexpr std::string_view Needed[] = {"sprites"};

 private:
    enum class Half { Both, Far, Near };
    BOOST_DESCRIBE_NESTED_ENUM(Half, Both, Far, Near)

    std::vector<engine::Sprite> _sprites;  // one after another, all around
    int _count = 12;
    float _radius = 1;
    float _size = 1;          // of each, as wide as that
    float _nearness = 0;      // how much larger the nearest one is; what lies flat has none
    Half _half = Half::Both;  // what stands there needs a ring behind the animal and one before it
    BOOST_DESCRIBE_CLASS(StageRing, (WorldVisual), (), (),
                         (_sprites, _count, _radius, _size, _nearness, _half))

    float _heading = 0;
};

}  // namespace game
