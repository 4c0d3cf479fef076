#pragma once

#include <cstddef>
#include <cstdint>
#include <random>

namespace engine {

/// The game's one source of chance. Tests seed it, and then the same play takes the same course.
class Random {
 public:
    Random() : _source(std::random_device()()) {}

    void Seed(std::uint64_t seed) { _source.seed(seed); }
    /// Either bound may come up.
    float Between(float low, float high) { return std::uniform_real_distribution<float>(low, high)(_source); }
    /// At least `low` and below `high`; `low` when there is nothing between them.
    int Between(int low, int high) {
        return high <= low ? low : std::uniform_int_distribution<int>(low, high - 1)(_source);
    }
    std::size_t Index(std::size_t count) {
        return std::uniform_int_distribution<std::size_t>(0, count - 1)(_source);
    }
    std::mt19937_64& Source() { return _source; }

 private:
    std::mt19937_64 _source;
};

}  // namespace engine
