#include "quests/coin/ChooseWishes.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "merge/board/MergeGridService.h"

namespace game {
namespace {

using Kinds = std::vector<Shared<const MergeObjectTemplate>>;

bool IsAskedFor(const Shared<const MergeObjectTemplate>& kind, const QuestSave& save) {
    for (auto& [identifier, series] : save.CoinQuests)
        for (auto& objective : series->Quests.at(0)->QuestObjectives)
            if (objective.NeededItem == kind) return true;
    return false;
}

/// The best of their lines of which two lie there.
Kinds CheckForMaxLevelMergeObjectTemplates() {
    auto& board = GetService<MergeGridService>();
    Kinds once, twice;
    for (auto& object : board.Grid().All<BaseMergeObject>()) {
        auto& kind = object->Template;
        if (object->State != MergeObjectState::Free || !board.Lines().IsCoinQuestItem(kind->Type) ||
            !board.Lines().IsHighestLevel(*kind))
            continue;
        if (!Contains(once, kind)) {
            once.push_back(kind);
        } else if (!Contains(twice, kind)) {
            twice.push_back(kind);
        }
    }
    return twice;
}

Shared<const MergeObjectTemplate> ChooseOf(const QuestTierSettings& tier) {
    auto& board = GetService<MergeGridService>();
    auto lines = board.Lines().All();
    std::erase_if(lines, [&](auto& line) {
        return !line->IsCoinQuestMergeLine || !Contains(tier.MergeLineTypes, line->Type) ||
               !board.HasSourceForMergeObject(line->Type, true);
    });
    if (lines.empty()) return nullptr;
    auto& kinds = GetRandom(lines)->Objects;
    const int last = std::min(tier.MaxLevel, static_cast<std::int32_t>(kinds.size()));
    return kinds[App::Random().Between(std::min(tier.MinLevel, last) - 1, last)];
}

}  // namespace

Kinds ChooseWishes(const QuestCoinData& data, const QuestSave& running) {
    auto clutter = CheckForMaxLevelMergeObjectTemplates();
    // With two wishes for the same two things, one would never come true.
    std::erase_if(clutter, [&](auto& kind) { return IsAskedFor(kind, running); });
    if (!clutter.empty()) return Kinds(2, GetRandom(clutter));
    Kinds wishes;
    auto tiers = data.QuestTierSettings;
    for (int missing = App::Random().Between(1, data.AllowedMaxItems + 1); missing > 0;) {
        if (tiers.empty()) return {};
        const std::size_t tier = RandomIndex(tiers.size());
        if (auto wish = ChooseOf(tiers[tier])) {
            wishes.push_back(wish);
            --missing;
        } else {
            tiers.erase(tiers.begin() + static_cast<std::ptrdiff_t>(tier));
        }
    }
    return wishes;
}

}  // namespace game
