#include "tools/funnel/FunnelManagerSaveData.h"

#include <algorithm>

namespace game {
namespace {

using engine::SceneObject;

template <class Saved>
void Keep(std::vector<Saved>& places, std::string Saved::*id, const SceneObject& object) {
    auto place = std::ranges::find(places, object.Name(), id);
    if (place == places.end()) place = places.insert(place, {object.Name()});
    place->Position_X = object.LocalPosition().x;
    place->Position_Y = object.LocalPosition().y;
}

template <class Saved>
void Restore(const std::vector<Saved>& places, std::string Saved::*id, SceneObject& object) {
    auto place = std::ranges::find(places, object.Name(), id);
    if (place != places.end()) object.SetLocalPosition({place->Position_X, place->Position_Y});
}

}  // namespace

void FunnelManagerSaveData::KeepArea(const SceneObject& area) {
    Keep(FunnelAreaSaveDatas, &FunnelAreaSaveData::FunnelAreaID, area);
}
void FunnelManagerSaveData::KeepItem(const SceneObject& item) {
    Keep(FunnelItemSaveData, &game::FunnelItemSaveData::FunnelItemID, item);
}
void FunnelManagerSaveData::RestoreArea(SceneObject& area) const {
    Restore(FunnelAreaSaveDatas, &FunnelAreaSaveData::FunnelAreaID, area);
}
void FunnelManagerSaveData::RestoreItem(SceneObject& item) const {
    Restore(FunnelItemSaveData, &game::FunnelItemSaveData::FunnelItemID, item);
}

}  // namespace game
