#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "engine/base/Shared.h"
#include "park/data/BeautifyObjectData.h"
#include "park/data/BeautifyState.h"

namespace game {

/// How far a park object is.
struct BeautifyObjectSaveData {
    std::string BeautifyObjectIdentifier;
    std::int32_t SelectedSkinIndex = 0;
    std::int32_t Level = 1;        // its stages that are paid for, with the one that it begins with
    std::int32_t VisualLevel = 1;  // those that are built
    std::vector<std::int32_t> UnlockedSkins;
    BOOST_DESCRIBE_CLASS(BeautifyObjectSaveData, (),
                         (BeautifyObjectIdentifier, SelectedSkinIndex, Level, VisualLevel, UnlockedSkins), (),
                         ())

    BeautifyState StateOf(const BeautifyObjectVisualData& stage) const;
};

/// Everything that saves know of the park.
struct BeautifySaveData {
    std::int32_t BeautifyLevel = 0;  // before the player is in the park for the first time
    /// Of all parts of the park's world, also of those that are not loaded.
    Map<std::string, Shared<game::BeautifyObjectSaveData>> BeautifyObjectSaveData;
    BOOST_DESCRIBE_CLASS(BeautifySaveData, (), (BeautifyLevel, BeautifyObjectSaveData), (), ())
};

}  // namespace game
