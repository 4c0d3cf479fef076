#include "merge/objects/BaseMergeObject.h"

#include "engine/describe/Register.h"
#include "merge/objects/SourceMergeObject.h"

namespace game {

REGISTER_SAVED(BaseMergeObject, "Services.MergeGrid.Data.BaseMergeObject, Game");

Shared<BaseMergeObject> NewMergeObject(const Shared<const MergeObjectTemplate>& kind,
                                       MergeObjectState state) {
    auto source = IsStuck(state) ? nullptr : kind.As<const SourceMergeObjectTemplate>();
    auto object = source ? Shared<BaseMergeObject>(MakeShared<SourceMergeObject>(source))
                         : MakeShared<BaseMergeObject>(kind);
    object->State = state;
    return object;
}

}  // namespace game
