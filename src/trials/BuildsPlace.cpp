#include "trials/BuildsPlace.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"

namespace game {

REGISTER(BuildsPlace);

void BuildsPlace::Created() {
    Need<Button>().OnClicked.Add(this, &BuildsPlace::Build);
    Build();
}

void BuildsPlace::Build() {
    _parent->DestroyChildren();
    SceneObject& place = Instantiate(_place, *_parent);
    ++_built;
    bool isComplete = true;
    for (auto* object : place.AllInChildren<BeautifyObject>()) {
        const auto stages = object->Object().AllInChildren<BeautifyObjectVisual>();
        const std::size_t built = std::min(_built, stages.size());
        isComplete &= _built >= stages.size();
        for (std::size_t i = 0; i < stages.size(); ++i) {
            if (i < built) stages[i]->MakeChanges();
            stages[i]->ShowLook(i + 1 == built || (i < built && stages[i]->Stays()));
            if (i > 0 && i + 1 == _built) stages[i]->Arrive();
        }
    }
    if (isComplete) _built = 0;
}

}  // namespace game
