#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

/// During which players are told that an event will come.
struct AnnounceAbleData {
    DateTime AnnouncementStartDateTime, AnnouncementEndDateTime;
};

/// An event that players hear of before it starts.
class IAnnounceAble {
 public:
    virtual ~IAnnounceAble() = default;

    /// None when there is nothing to tell now.
    virtual std::optional<AnnounceAbleData> AnnouncementData() const = 0;
};

}  // namespace game
