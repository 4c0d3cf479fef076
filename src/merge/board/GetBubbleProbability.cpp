#include "merge/board/GetBubbleProbability.h"

#include <algorithm>
#include <map>
#include <vector>

namespace game {

float GetBubbleProbability(MergeLineDifficulty difficulty, std::int32_t level) {
    using enum MergeLineDifficulty;
    // From level 1 on; the last one holds for all that follow.
    static const std::map<MergeLineDifficulty, std::vector<float>> percent{
        {Easy, {0, 0, 0, 3, 3, 10, 30, 55, 65, 75}},
        {Medium, {0, 0, 3, 4, 6, 10, 30, 55, 65, 75}},
        {Hard, {0, 10, 15, 30, 45, 50, 55, 60, 65, 85}},
        {VeryHard, {0, 10, 15, 30, 45, 55, 60, 70, 75, 85, 0}},
    };
    auto& chances = percent.at(difficulty);
    return level < 1 ? 0 : chances[std::min<std::size_t>(level, chances.size()) - 1];
}

}  // namespace game
