#pragma once

#include <boost/describe/class.hpp>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/motion/Ease.h"

namespace engine {

/// A point of a curve. Content writes it as [time, value, ease]: the ease leads to it from the point before.
template <class T>
struct CurvePoint {
    float Time = 0;
    T Value{};
    engine::Ease Ease = engine::Ease::Linear;
    BOOST_DESCRIBE_CLASS(CurvePoint, (), (Time, Value, Ease), (), ())
};

/// A value that changes over time, as authors draw it: points in the order of their times.
using Curve = std::vector<CurvePoint<float>>;

/// The curve's value at a time; before the first point and after the last it stays as it is there. A curve
/// without points gives the default of its value.
template <class T>
T ValueAt(const std::vector<CurvePoint<T>>& curve, float time) {
    const CurvePoint<T>* before = nullptr;
    for (auto& point : curve) {
        if (time < point.Time) {
            if (!before) return point.Value;
            float share = (time - before->Time) / (point.Time - before->Time);
            return Lerp(before->Value, point.Value, Eased(point.Ease, share));
        }
        before = &point;
    }
    return before ? before->Value : T();
}

}  // namespace engine
