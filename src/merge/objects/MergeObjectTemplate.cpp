#include "merge/objects/MergeObjectTemplate.h"

#include <algorithm>
#include <stdexcept>

#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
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

void MergeObjectTemplate::CheckCanBeMade() const {
    const auto leadsHere = [this](auto& given) {
        return given.MergeObject->Type == Type && given.MergeObject->Level <= Level;
    };
    const auto isSource = [&](auto& source) {
        return source->SpawnObjectCycles == -1 &&
               std::ranges::any_of(source->ObjectSpawnProbabilities, leadsHere);
    };
    if (std::ranges::none_of(App::Content().All<SourceMergeObjectTemplate>(), isSource))
        throw std::runtime_error("players can't make \"" + Identifier() + "\": no source gives such things");
}

}  // namespace game
