#include "park/objects/BeautifyObjectVisual.h"

#include <algorithm>
#include <stdexcept>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/TileMap.h"
#include "engine/motion/Animation.h"
#include "engine/motion/PosedClip.h"
#include "engine/motion/Timeline.h"
#include "park/objects/BeautifyObject.h"
#include "ui/effects/EffectService.h"

namespace game {

REGISTER(BeautifyObjectVisual);

void BeautifyObjectVisual::Setup(game::BeautifyObject& owner,
                                 Shared<const game::BeautifyObjectVisualData> data,
                                 game::BeautifyState state) {
    _owner = owner;
    _data = data;
    _state = state;
}

void BeautifyObjectVisual::SetBeautifyState(game::BeautifyState state) {
    _state = state;
    if (state == game::BeautifyState::Finished) return;
    Object().ActiveInHierarchy() ? GrowChanges() : MakeChanges();  // it may be leaving right now
}

SceneObject& BeautifyObjectVisual::DisplayPosition() const {
    return _displayPosition ? *_displayPosition : Object();
}

void BeautifyObjectVisual::ShowLook(bool isSeen) {
    if (_look) _look->SetActive(isSeen);
}

void BeautifyObjectVisual::MakeChanges() const {
    for (auto& change : _changes) {
        if (change.TriggerBeautifyState != _state) continue;
        change.SwitchObject();
        for (auto& tile : change.Tiles()) tile.Lay();
    }
}

Routine BeautifyObjectVisual::Grow(game::BeautifyState state) {
    std::vector<ChangedTile> tiles;
    for (auto& change : _changes) {
        if (change.TriggerBeautifyState != state) continue;
        change.SwitchObject();
        for (auto& tile : change.Tiles()) tiles.push_back(tile);
    }
    const auto distance = [from = Position()](auto& tile) { return (tile.Position() - from).Length(); };
    std::stable_sort(tiles.begin(), tiles.end(), [&](auto& a, auto& b) { return distance(a) < distance(b); });
    constexpr float CellsPerStep = 0.7f;
    float reached = 1;
    for (auto& tile : tiles) {
        for (; distance(tile) > reached; reached += CellsPerStep) co_await Seconds(0.05);
        tile.Lay();
        GetService<EffectService>().StartWorldEffect("TilemapEffect", {.StartPosition = tile.Position()});
    }
}

Animation& BeautifyObjectVisual::Motion() const {
    auto* motion = Get<Animation>();
    return motion ? *motion : Object().Add<Animation>();
}

float BeautifyObjectVisual::Arrive() {
    auto* timeline = Get<Timeline>();
    if (!timeline && !_buildClip) return Motion().Play("Build_Rise");
    return std::max(_buildClip ? Motion().Play(_buildClip) : 0, timeline ? timeline->Play() : 0);
}

void BeautifyObjectVisual::PoseArrived() {
    if (auto* timeline = Get<Timeline>()) timeline->PoseAt(timeline->Length());
    if (!_buildClip) return;  // the usual way up ends as the stage stands anyway
    Motion().SetClip(_buildClip);
    Motion().PoseAt(_buildClip->Length());
}

void BeautifyObjectVisual::CheckContent() const {
    for (auto& change : _changes)
        if (change.Tilemap && !change.Tile.empty() && !change.Tilemap->TileFor(change.Tile, change.From))
            throw std::runtime_error("its map has no tile \"" + change.Tile + "\"");
    if (_buildClip) PosedClip::Check(Object(), *_buildClip);
}

}  // namespace game
