#include "merge/objects/MergeObjectTemplate.h"

#include "core/localization/StringTable.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "merge/objects/MergeLineTemplate.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

REGISTER(MergeObjectTemplate);
REGISTER(SourceMergeObjectTemplate);
REGISTER(MergeLineTemplate);

void MergeObjectTemplate::CheckContent() const {
    CheckText("MergeObjectNames", Identifier());
    if (Collectable()) CheckText("Shop", NameOf(Type));
}

}  // namespace game
