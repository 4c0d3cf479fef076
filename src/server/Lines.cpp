#include "server/Lines.h"

#include <algorithm>

namespace server {

bool Lines::Add(std::int32_t player, const std::shared_ptr<Line>& line) {
    // It may have been another player's, or this one's already.
    std::erase_if(_lines, [&](auto& known) { return known.second.expired() || known.second.lock() == line; });
    constexpr std::size_t MostOfOne = 10;
    if (_lines.count(player) == MostOfOne) CutOldest(player);
    if (_lines.size() >= _most) {
        const std::int32_t greedy = PlayerWithMost();
        if (_lines.count(greedy) < 2) return false;
        CutOldest(greedy);
    }
    _lines.emplace(player, line);
    return true;
}

std::int32_t Lines::PlayerWithMost() const {
    std::int32_t player = 0;
    std::size_t most = 0;
    for (auto known = _lines.begin(); known != _lines.end(); known = _lines.upper_bound(known->first)) {
        const std::size_t count = _lines.count(known->first);
        if (count <= most) continue;
        player = known->first;
        most = count;
    }
    return player;
}

void Lines::CutOldest(std::int32_t player) {
    const auto oldest = _lines.lower_bound(player);  // equal ones keep their order
    oldest->second.lock()->Cut();
    _lines.erase(oldest);
}

bool Lines::PassOn(const std::shared_ptr<Line>& line, const std::string& text) {
    auto sender =
        std::find_if(_lines.begin(), _lines.end(), [&](auto& known) { return known.second.lock() == line; });
    if (sender == _lines.end()) return false;
    for (auto player = _lines.begin(); player != _lines.end(); player = _lines.upper_bound(player->first)) {
        if (player->first != sender->first) _waiting.emplace_back(player->first, text);
    }
    return true;
}

void Lines::Deliver() {
    for (auto& [player, text] : _waiting) {
        auto [begin, end] = _lines.equal_range(player);
        for (auto known = begin; known != end; ++known) {
            if (auto line = known->second.lock()) line->Send(text);
        }
    }
}

}  // namespace server
