#pragma once

#include <string>

#include "merge/objects/GridObject.h"
#include "merge/objects/MergeObjectState.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// A thing on the merge board that belongs to a line. The ordinary ones are exactly of this class; sources
/// and others that can do something by themselves derive from it. Make them with `NewMergeObject`.
class BaseMergeObject : public GridObject {
 public:
    std::string TemplateId;
    MergeObjectState State = MergeObjectState::Free;

    // Not saved: the game knows it from the content.
    Shared<const MergeObjectTemplate> Template;  // none when there is no such kind any more
    std::string AddWatchRewardItemName;          // what counts the adverts that free a `PayBlocked` one,
    std::int32_t AddsToWatch = 0;                // and how many that takes

    BaseMergeObject() = default;
    explicit BaseMergeObject(const Shared<const MergeObjectTemplate>& kind) { SetTemplate(kind); }

    void SetTemplate(const Shared<const MergeObjectTemplate>& kind) {
        Template = kind;
        TemplateId = kind->Identifier();
    }
    /// Merging is all that it can do.
    bool IsPlain() const { return typeid(*this) == typeid(BaseMergeObject); }

 private:
    BOOST_DESCRIBE_CLASS(BaseMergeObject, (GridObject), (TemplateId, State), (), ())
};

/// A new object of the kind, of the class that it needs: what something holds back is plain until it is free.
Shared<BaseMergeObject> NewMergeObject(const Shared<const MergeObjectTemplate>& kind,
                                       MergeObjectState state = MergeObjectState::Free);

}  // namespace game
