#include "tools/funnel/FunnelManagerSaveData.h"

#include <algorithm>

namespace game {

void FunnelManagerSaveData::KeepItem(const engine::SceneObject& item) {
    auto place = std::ranges::find(FunnelItemSaveData, item.Name(), &game::FunnelItemSaveData::FunnelItemID);
    if (place == FunnelItemSaveData.end()) place = FunnelItemSaveData.insert(place, {item.Name()});
    place->Position_X = item.LocalPosition().x;
    place->Position_Y = item.LocalPosition().y;
}

void FunnelManagerSaveData::RestoreItem(engine::SceneObject& item) const {
    auto place = std::ranges::find(FunnelItemSaveData, item.Name(), &game::FunnelItemSaveData::FunnelItemID);
    if (place != FunnelItemSaveData.end()) item.SetLocalPosition({place->Position_X, place->Position_Y});
}

}  // namespace game
