#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

struct FunnelAreaSaveData {
    std::string FunnelAreaID;
    float Position_X = 0, Position_Y = 0;
    BOOST_DESCRIBE_CLASS(FunnelAreaSaveData, (), (FunnelAreaID, Position_X, Position_Y), (), ())
};

struct FunnelItemSaveData {
    std::string FunnelItemID;
    float Position_X = 0, Position_Y = 0;
    BOOST_DESCRIBE_CLASS(FunnelItemSaveData, (), (FunnelItemID, Position_X, Position_Y), (), ())
};

/// Where authors left the columns and boxes of the funnel, by the names of their objects. Those of places
/// that it doesn't show now stay as they were.
struct FunnelManagerSaveData {
    std::vector<FunnelAreaSaveData> FunnelAreaSaveDatas;
    std::vector<game::FunnelItemSaveData> FunnelItemSaveData;
    BOOST_DESCRIBE_CLASS(FunnelManagerSaveData, (), (FunnelAreaSaveDatas, FunnelItemSaveData), (), ())

    /// Notes where it is.
    void KeepArea(const engine::SceneObject& area);
    void KeepItem(const engine::SceneObject& item);
    /// Puts it where it was; what is new stays where it is.
    void RestoreArea(engine::SceneObject& area) const;
    void RestoreItem(engine::SceneObject& item) const;
};

}  // namespace game
