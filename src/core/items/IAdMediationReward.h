#pragma once

namespace game {

/// Marks what an advert can give. Whoever offers the advert gets it back when it has been watched, and knows
/// what to do with it.
class IAdMediationReward {
 public:
    virtual ~IAdMediationReward() = default;
};

}  // namespace game
