#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

namespace engine {

/// Counts and currencies stop at the ends of their range; a player never sees a fortune turn into a debt.
constexpr std::int32_t Saturated(std::int64_t value) {
    constexpr std::int64_t low = std::numeric_limits<std::int32_t>::min();
    constexpr std::int64_t high = std::numeric_limits<std::int32_t>::max();
    return static_cast<std::int32_t>(value < low ? low : value > high ? high : value);
}
constexpr std::int32_t AddSaturated(std::int32_t a, std::int32_t b) { return Saturated(std::int64_t{a} + b); }

/// The nearest whole number; a half goes to the even neighbour.
inline std::int64_t RoundHalfEven(double value) { return std::llrint(value); }

}  // namespace engine
