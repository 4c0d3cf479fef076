#pragma once

#include <array>

namespace engine {

/// Keeps the sum of many sounds within -1 to 1 without crackling: it hears a moment ahead and turns the whole
/// down before a peak arrives, and up again slowly after it. What is quiet enough passes unchanged.
class Limiter {
 public:
    /// How many frames later everything comes out. Also the size of a block.
    static constexpr int Delay = 64;
    using Block = std::array<float, Delay * 2>;

    /// Takes the next block, left and right in turn, and leaves the one before in its place.
    void Pass(Block& block);

 private:
    Block _waiting{};
    float _allowed = 1;  // the gain at which the waiting block just fits
    float _gain = 1;
};

}  // namespace engine
