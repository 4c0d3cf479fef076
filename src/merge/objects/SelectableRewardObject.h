#pragma once

#include <vector>

#include "merge/objects/BaseMergeObject.h"

namespace game {

/// A kind of gift: the player opens it and keeps one of its things.
struct SelectableRewardMergeObjectTemplate : MergeObjectTemplate {
    using MergeObjectTemplate::MergeObjectTemplate;

    std::vector<Shared<const MergeObjectTemplate>> SelectabelRewards;  // as they are shown
    BOOST_DESCRIBE_CLASS(SelectableRewardMergeObjectTemplate, (MergeObjectTemplate), (SelectabelRewards), (),
                         ())
};

/// Such a gift on the board. `MergeGridService::SelectReward` puts what was chosen in its place.
class SelectableRewardObject : public BaseMergeObject {
 public:
    using BaseMergeObject::BaseMergeObject;

    const std::vector<Shared<const MergeObjectTemplate>>& SelectabelRewards() const {
        return static_cast<const SelectableRewardMergeObjectTemplate&>(*Template).SelectabelRewards;
    }

 private:
    BOOST_DESCRIBE_CLASS(SelectableRewardObject, (BaseMergeObject), (), (), ())
};

}  // namespace game
