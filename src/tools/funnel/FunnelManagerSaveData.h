#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

struct FunnelItemSaveData {
    std::string FunnelItemID;
    float Position_X = 0, Position_Y = 0;
    BOOST_DESCRIBE_CLASS(FunnelItemSaveData, (), (FunnelItemID, Position_X, Position_Y), (), ())
};

/// Where authors have put boxes of the funnel, by the names of their objects. Those of places that it doesn't
/// show now stay as they were.
struct FunnelManagerSaveData {
    std::vector<game::FunnelItemSaveData> FunnelItemSaveData;
    BOOST_DESCRIBE_CLASS(FunnelManagerSaveData, (), (FunnelItemSaveData), (), ())

    /// Notes where it is.
    void KeepItem(const engine::SceneObject& item);
    /// Puts it where it was; what is new stays where it is.
    void RestoreItem(engine::SceneObject& item) const;
};

}  // namespace game
