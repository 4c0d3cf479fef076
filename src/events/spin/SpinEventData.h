#pragma once

#include <vector>

#include "events/core/BaseEventData.h"
#include "events/spin/SpinKind.h"

namespace game {

/// What a run of any machine keeps. How many turns and parts there are the inventory knows.
struct SpinEventData : BaseEventData {
    std::string Identifier;  // of its SpinEventTemplate
    std::int32_t CurrentStepIndex = 0, CurrentStepPremiumIndex = 0;
    std::vector<std::int32_t> CollectedSteps, CollectedPremiumSteps;  // of those that come only once
    BOOST_DESCRIBE_CLASS(SpinEventData, (BaseEventData),
                         (Identifier, CurrentStepIndex, CurrentStepPremiumIndex, CollectedSteps,
                          CollectedPremiumSteps),
                         (), ())

    std::int32_t& StepIndex(SpinKind kind) {
        return kind == SpinKind::Normal ? CurrentStepIndex : CurrentStepPremiumIndex;
    }
    std::vector<std::int32_t>& Collected(SpinKind kind) {
        return kind == SpinKind::Normal ? CollectedSteps : CollectedPremiumSteps;
    }
};

}  // namespace game
