#pragma once

#include <boost/describe/class.hpp>
#include <string>

#include "core/Engine.h"
#include "core/items/Price.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Vector.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/Template.h"

namespace game {

/// A look that a finished park object can have. Saves know it by its place in the object's list, so new ones
/// are added at the end. The first one is how the object was built, and everybody has it; each other one has
/// a price, or comes by itself once something has been counted so often.
struct BeautifyObjectSkinData {
    std::string SkinName;  // in what is counted of it
    Template<SceneObject> Icon;
    Price Cost;
    StatisticCondition UnlockedBy;
    bool ChangeOnUnlock = false;  // the object puts it on by itself
    /// Only its event has it, which also shows it to the player: see `ISkinEvent`.
    bool IsSkinEventSkin = false;
    float Zoom = 0;        // of the park's camera while it is tried on or shows itself; 0: the player's
    Vector2 CameraTarget;  // what the camera looks at then, in cells from the object
    /// What is seen when it has put itself on, in place of the usual leap, or has been bought. Its track
    /// "model" is the look's.
    OrNone<Template<Timeline>> Show;
    BOOST_DESCRIBE_CLASS(BeautifyObjectSkinData, (),
                         (SkinName, Icon, Cost, UnlockedBy, ChangeOnUnlock, IsSkinEventSkin, Zoom,
                          CameraTarget, Show),
                         (), ())

    bool HasPrice() const { return Cost.ItemAmount > 0; }
    bool IsCounted() const { return !UnlockedBy.StatisticName.empty(); }
    /// Counts that the player has seen that object put it on.
    std::string ShownStatistic(const std::string& object) const {
        return "finishedUnlockSkinChange_" + object + "_" + SkinName;
    }
    /// The player has all that it takes, right now.
    bool UnlockCostFulfilled() const;
};

}  // namespace game
