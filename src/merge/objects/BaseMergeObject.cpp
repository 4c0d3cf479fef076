#include "merge/objects/BaseMergeObject.h"

#include "engine/describe/Register.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/objects/SourceMergeObject.h"

namespace game {

REGISTER_SAVED(BaseMergeObject, "Services.MergeGrid.Data.BaseMergeObject, Game");

Shared<BaseMergeObject> NewMergeObject(const Shared<const MergeObjectTemplate>& kind,
                                       MergeObjectState state) {
    const bool isFree = state == MergeObjectState::Free;
    Shared<BaseMergeObject> object;
    if (auto source = kind.As<const SourceMergeObjectTemplate>(); source && isFree) {
        object = MakeShared<SourceMergeObject>(source);
    } else if (kind.As<const SelectableRewardMergeObjectTemplate>() && isFree) {
        object = MakeShared<SelectableRewardObject>(kind);
    } else {
        object = MakeShared<BaseMergeObject>(kind);
    }
    object->State = state;
    return object;
}

}  // namespace game
