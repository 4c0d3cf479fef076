#pragma once

#include <optional>
#include <string>

#include "core/items/Price.h"
#include "engine/base/Callback.h"
#include "merge/locked/AdvertRewards.h"
#include "ui/adverts/AdPlacement.h"

namespace game {

/// A button of the info bar: what it says, and what it does.
struct BarOffer {
    std::string Label;
    std::optional<game::Price> Price;  // or what it brings
    std::string Time;                  // how long it will take, if it does
    Callback<> Take;
};

/// The same for watching an advert.
struct AdvertOffer {
    AdPlacement Placement;
    std::string Label;
    std::string Count;  // such as "1/3", where it takes several
    Shared<BoardAdReward> Reward;
};

/// What the info bar says of a thing on the board, and the buttons that it has for it.
struct BarContent {
    std::string Text;  // with tags
    std::optional<BarOffer> Price, Sell, Delete, Act, Pop;
    std::optional<AdvertOffer> Video, SpecialVideo;
};

/// A function for each state and kind of thing, which together know everything that the bar offers.
BarContent BarContentFor(const Shared<BaseMergeObject>& thing);

BarContent BarContentForSource(const Shared<SourceMergeObject>& source);
BarContent BarContentForBubble(const Shared<BaseMergeObject>& thing);
BarContent BarContentForLocked(const Shared<BaseMergeObject>& thing);
BarContent BarContentForOffer(const Shared<BaseMergeObject>& thing);

}  // namespace game
