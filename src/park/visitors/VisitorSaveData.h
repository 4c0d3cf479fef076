#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/DateTime.h"
#include "park/visitors/VisitorObjectType.h"

namespace game {

/// Something that a visitor carries, and who sold it.
struct VisitorObjectSaveData {
    std::string BeautifyObjectIdentifier, VisitorObjectIdentifier;
    game::VisitorObjectType VisitorObjectType = game::VisitorObjectType::RightHand;
    BOOST_DESCRIBE_CLASS(VisitorObjectSaveData, (),
                         (BeautifyObjectIdentifier, VisitorObjectIdentifier, VisitorObjectType), (), ())
};

/// What is remembered of a visitor: what they would still like to have, and what they carry.
struct VisitorSaveData {
    std::vector<VisitorObjectType> VisitorObjectNeeds;
    std::vector<game::VisitorObjectSaveData> VisitorObjectSaveData;
    BOOST_DESCRIBE_CLASS(VisitorSaveData, (), (VisitorObjectNeeds, VisitorObjectSaveData), (), ())
};

/// What is remembered of all of them.
struct VisitorServiceSaveData {
    bool FirstOpened = false;
    DateTime LastOpened, NextInterval;
    std::int32_t LastSpawned = 0, LastPaid = 0;          // since it last opened
    std::vector<game::VisitorSaveData> VisitorSaveData;  // of those who carry something
    BOOST_DESCRIBE_CLASS(VisitorServiceSaveData, (),
                         (FirstOpened, LastOpened, NextInterval, LastSpawned, LastPaid, VisitorSaveData), (),
                         ())
};

}  // namespace game
