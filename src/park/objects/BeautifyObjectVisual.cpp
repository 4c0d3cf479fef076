#include "park/objects/BeautifyObjectVisual.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/TileMap.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Timeline.h"
#include "park/objects/BeautifyObject.h"

namespace game {

REGISTER(BeautifyObjectVisual);

void BeautifyObjectVisual::Setup(game::BeautifyObject& owner,
                                 Shared<const game::BeautifyObjectVisualData> data,
                                 game::BeautifyState state) {
    _owner = owner;
    _data = data;
    _state = state;
}

SceneObject& BeautifyObjectVisual::DisplayPosition() const {
    return _displayPosition ? *_displayPosition : Object();
}

void BeautifyObjectVisual::ShowLook(bool isSeen) {
    if (_look) _look->SetActive(isSeen);
}

void BeautifyObjectVisual::MakeChanges() const {
    for (auto& change : _changes) change.Make();
}

Animation& BeautifyObjectVisual::Motion() const {
    auto* motion = Get<Animation>();
    return motion ? *motion : Object().Add<Animation>();
}

float BeautifyObjectVisual::Arrive() {
    const float seconds = _buildClip ? Motion().Play(_buildClip) : Motion().Play("Build_Rise");
    auto* timeline = Get<Timeline>();
    return timeline ? std::max(seconds, timeline->Play()) : seconds;
}

void BeautifyObjectVisual::PoseArrived() {
    if (auto* timeline = Get<Timeline>()) timeline->PoseAt(timeline->Length());
    if (!_buildClip) return;  // the usual way up ends as the stage stands anyway
    Motion().SetClip(_buildClip);
    Motion().PoseAt(_buildClip->Length());
}

}  // namespace game
