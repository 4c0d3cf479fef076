#pragma once

#include <boost/describe/enum.hpp>

namespace engine {

/// How something moves between its start and its end. In: it starts slowly; Out: it arrives slowly. Back
/// swings over the mark, Elastic rings, Bounce falls and bounces.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};
BOOST_DESCRIBE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
                    InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo,
                    InOutExpo, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce,
                    OutBounce, InOutBounce)

/// How far along something is after this share of its time. Exactly 0 at the start and 1 at the end; between
/// them Back and Elastic also leave that range.
float Eased(Ease ease, float share);

}  // namespace engine
