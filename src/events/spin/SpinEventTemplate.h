#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "events/spin/SpinKind.h"
#include "shop/store/ProductTemplate.h"

namespace game {

struct CutsceneData;

/// A step of the bar beside a machine.
struct SpinEventFillBarRewardTemplate {
    std::int32_t TargetCount = 0;  // so many parts fill it
    EventItem RewardItem;
    bool IsUniqueReward = false;  // once in a run
    BOOST_DESCRIBE_CLASS(SpinEventFillBarRewardTemplate, (), (TargetCount, RewardItem, IsUniqueReward), (),
                         ())
    static constexpr std::string_view Needed[] = {"TargetCount", "RewardItem"};
};

/// What a spin may bring.
struct SpinEventRewardTemplate {
    EventItem Item;                   // for each turn of the bet
    OrNone<Sprite> SpinIcon;          // what the machine shows for it; none: the item's picture
    float RewardGainProbability = 0;  // its weight among the results
    BOOST_DESCRIBE_CLASS(SpinEventRewardTemplate, (), (Item, SpinIcon, RewardGainProbability), (), ())
    static constexpr std::string_view Needed[] = {"RewardGainProbability"};

    Sprite Icon() const;
};

/// One of the two ways to play a machine. Each machine adds its prizes.
struct SpinSide {
    ItemId TurnItem;       // what a spin costs
    ItemId ExtraTurnItem;  // bought ones, which are taken when no others are left; may be none
    ItemId PartItem;       // what fills the bar
    /// Saves know the steps by their places, so new ones go to the end.
    std::vector<SpinEventFillBarRewardTemplate> FillBarConfig;
    BOOST_DESCRIBE_CLASS(SpinSide, (), (TurnItem, ExtraTurnItem, PartItem, FillBarConfig), (), ())
    static constexpr std::string_view Needed[] = {"PartItem"};

    void CheckContent() const;
    /// Throws when no prize fills the bar.
    template <class Prizes>
    void CheckPrizes(const Prizes& prizes) const {
        const auto fills = [this](auto& prize) { return prize.Item.ItemIdentifier == PartItem; };
        if (std::ranges::none_of(prizes, fills))
            throw std::runtime_error("its bar stays empty: no prize is a \"" + PartItem + "\"");
    }
};

/// A machine as its authors write it; a run has one of those that its event names. Its key is part of the
/// texts "spin_event_KEY_title", "…_description" and "…_name", and "spin_event_end_KEY_title" and
/// "…_description".
struct SpinEventTemplate : Asset {
    std::int32_t FreeTurns = 2;                   // with which a run begins
    Sprite EventIcon;                             // on what leads to it
    Sprite PopupBackground;                       // where it is offered and says goodbye
    OrNone<Shared<const CutsceneData>> Cutscene;  // between its offer and its start; none: it starts at once
    Shared<const ProductTemplate> ExtraTurnsProductTemplate;
    BOOST_DESCRIBE_CLASS(SpinEventTemplate, (Asset),
                         (FreeTurns, EventIcon, PopupBackground, Cutscene, ExtraTurnsProductTemplate), (), ())

    virtual ~SpinEventTemplate() = default;
    virtual const SpinSide& Side(SpinKind kind) const = 0;

    void CheckContent() const;
};

}  // namespace game
