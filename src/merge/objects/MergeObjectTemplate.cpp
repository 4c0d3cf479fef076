#include "merge/objects/MergeObjectTemplate.h"

#include "engine/describe/Register.h"
#include "merge/objects/MergeLineTemplate.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

REGISTER(MergeObjectTemplate);
REGISTER(SourceMergeObjectTemplate);
REGISTER(MergeLineTemplate);

}  // namespace game
