#pragma once

#include "engine/base/Shared.h"
#include "events/core/IEventAdditionalSettings.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// While the event runs, merges may bring a thing of its own.
struct MergeRewardEventAdditionalSettings : IEventAdditionalSettings {
    float RewardProbability = 50;  // in percent, of each merge
    Shared<const MergeObjectTemplate> MergeRewardItem;
    BOOST_DESCRIBE_CLASS(MergeRewardEventAdditionalSettings, (IEventAdditionalSettings),
                         (RewardProbability, MergeRewardItem), (), ())
};

}  // namespace game
