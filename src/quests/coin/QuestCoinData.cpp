#include "quests/coin/QuestCoinData.h"

#include <algorithm>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "merge/objects/MergeLineTemplate.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

REGISTER(QuestCoinData);
REGISTER(QuestCoinPredefinedData);

namespace {

/// By wishes that are made up, once the player has a source of it.
bool MayBeAskedFor(ItemType type) {
    const auto line = App::Content().TryGet<MergeLineTemplate>(NameOf(type));
    return line && line->IsCoinQuestMergeLine &&
           std::ranges::any_of(App::Content().All<SourceMergeObjectTemplate>(), [&](auto& source) {
               return !source->ExcludeCoinQuest && source->Gives(type);
           });
}

}  // namespace

void QuestTierSettings::CheckContent() const {
    if (MinLevel < 1 || MaxLevel < MinLevel)
        throw std::runtime_error("its levels go from MinLevel, which is 1 at least, up to MaxLevel");
    for (ItemType type : MergeLineTypes)
        if (!MayBeAskedFor(type))
            throw std::runtime_error("MergeLineTypes: nobody wishes for things of " + NameOf(type) +
                                     ", or no source gives them");
}

void QuestCoinPredefinedData::CheckContent() const {
    if (UnlockedBy.StatisticName.empty()) throw std::runtime_error("needs UnlockedBy, or it never comes");
    auto isWorthNothing = [](auto& thing) { return thing && thing->CoinQuestReward == 0; };
    if (Coins == 0 && QuestRewards.empty() && std::ranges::all_of(QuestObjectives, isWorthNothing))
        throw std::runtime_error("needs Coins or QuestRewards, since its things are worth no coins");
    for (auto& thing : QuestObjectives)
        if (thing) thing->CheckCanBeMade();
}

}  // namespace game
