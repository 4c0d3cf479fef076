#pragma once

#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/scene/Template.h"
#include "runner/event/TrackType.h"

namespace game {

class TrackSection;

/// A piece of the way as its author draws it, in letters: each text is a row of 4 units, the nearest first.
/// Outside stands what grows beside the way, between that lie the way's five cells. A star behind a row says
/// that finds may lie in it.
///
///     "Rows": ["T..L..f*", "f.....T*", ... ]
///
/// What the letters stand for is up to the landscape (`RunTheme`); a dot is nothing.
struct TrackSectionData : Asset {
    std::vector<TrackType> Tracks;  // only there; none: everywhere
    std::vector<EventType> Events;  // only then; none: always
    // From which metre to which it may begin; the second is 0 for no end.
    std::int32_t SpawnMinDistance = 0, SpawnMaxDistance = 0;
    bool SpawnOnlyOnce = false;  // in a run
    std::vector<std::string> Rows;
    OrNone<Template<TrackSection>> Prefab;  // with ground, a way or clouds of its own; none: as all others
    BOOST_DESCRIBE_CLASS(TrackSectionData, (Asset),
                         (Tracks, Events, SpawnMinDistance, SpawnMaxDistance, SpawnOnlyOnce, Rows, Prefab),
                         (), ())
    static constexpr std::string_view Needed[] = {"Rows"};

    static constexpr float RowLength = 4, CellWidth = 1.6f;
    static constexpr int Cells = 5;

    float Length() const { return static_cast<float>(Rows.size()) * RowLength; }
    static bool HasFinds(const std::string& row) { return row.size() > Cells + 2; }
    bool MayBeginAt(float metre) const {
        return SpawnMinDistance <= metre && (SpawnMaxDistance == 0 || metre <= SpawnMaxDistance);
    }

    void CheckContent() const;
};

}  // namespace game
