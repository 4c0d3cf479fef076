#pragma once

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <unordered_map>

#include "server/Request.h"

namespace server {

/// Stops players who change more than anybody could by hand. Everybody waits while that is written; what they
/// do in a guild also reaches the games of all members, and a program that does it a thousand times a second
/// would freeze them.
class Patience {
 public:
    /// So much may each of them do within ten seconds.
    explicit Patience(int most) : _most(most) {}

    /// Counts one more thing that the player does, and refuses it (429) when it is too much. A long one, of
    /// so many bytes, counts as several.
    void Try(std::int32_t player, std::size_t bytes = 0) {
        constexpr auto While = std::chrono::seconds(10);
        const auto now = std::chrono::steady_clock::now();
        if (now - _start > While) {
            _start = now;
            _counts.clear();
        }
        int& count = _counts[player];
        count = std::min(count + 1 + static_cast<int>(bytes >> 18), _most + 1);
        if (count > _most) throw Refusal{429, "Slowly, please"};
    }

 private:
    int _most;
    std::chrono::steady_clock::time_point _start;
    std::unordered_map<std::int32_t, int> _counts;  // since then
};

}  // namespace server
