#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The dust behind the runner's hooves. Each puff stays where it was raised, grows and fades. They are the
/// pictures below its object, which take turns, so that a long run takes no more memory than a short one.
class HoofDust : public Component {
 public:
    void Puff(Vector3 place);

    void Created() override;
    void EveryFrame() override;

 private:
    BOOST_DESCRIBE_CLASS(HoofDust, (Component), (), (), ())

    std::vector<float> _ages;  // of each picture's puff
    std::size_t _next = 0;
};

}  // namespace game
