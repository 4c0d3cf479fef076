#pragma once

#include <string>

namespace game {

/// Tells all analytics that something has happened: `TrackEvent("Open_MergeGrid")`.
void TrackEvent(const std::string& name);

}  // namespace game
