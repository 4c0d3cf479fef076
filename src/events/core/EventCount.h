#pragma once

#include <string>

namespace game {

/// The name of a statistic that belongs to an event, which sets it back as it likes. Nothing else may read
/// it, so it begins with `Prefix`, and the content check finds that in the files of events only.
struct EventCount : std::string {
    static constexpr char Prefix[] = "EventCount_";

    using std::string::string;

    void CheckContent() const;
};

}  // namespace game
