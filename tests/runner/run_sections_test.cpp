#include <bitset>

#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "runner/run/ObstacleScript.h"
#include "runner/run/RunTheme.h"
#include "runner/run/TrackSectionData.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// What the authors have drawn for runs.
struct RunSectionsTest : StartedGame {
    RunSectionsTest() : StartedGame("Race") {}

    static constexpr int Places = 33;  // a fifth of a unit each, from one bound of the way to the other
    using Free = std::bitset<Places>;

    /// Where the runner gets through a row. What moves lets everybody by, sooner or later.
    static Free FreeIn(const std::string& row, const RunTheme& theme) {
        constexpr float Body = 0.6f, Slip = 0.3f, Place = 0.2f;  // a finger is never quite where it should be
        Free free = Free().set();
        for (int cell = 1; cell <= TrackSectionData::Cells; ++cell) {
            const auto* kinds = theme.Letters.Find(row.substr(cell, 1));
            if (!kinds) continue;
            for (auto& kind : *kinds) {
                const auto* obstacle = kind->Get<ObstacleScript>();
                if (!obstacle || obstacle->IsMoving()) continue;
                for (int place = 0; place < Places; ++place) {
                    const float apart =
                        std::abs((place - Places / 2) * Place - (cell - 3) * TrackSectionData::CellWidth);
                    if (apart < obstacle->Half().x + Body + Slip) free.reset(place);
                }
            }
        }
        return free;
    }
    /// Whether there is a way through for somebody who comes from there, and sees no more than the next row.
    static bool CanBePassed(const TrackSectionData& section, const RunTheme& theme, int from) {
        constexpr int Reach = 16;  // places to either side from one row to the next: 10 units a second
        Free here = Free().set(from);
        for (auto& row : section.Rows) {
            Free next;
            for (int step = 0; step <= Reach; ++step) next |= here << step | here >> step;
            here = next & FreeIn(row, theme);
        }
        return here.any();
    }
};

TEST_F(RunSectionsTest, EveryRunHasAWayThrough) {
    for (auto& theme : App::Content().All<RunTheme>()) {
        bool isNeverAtALoss = false;
        for (auto& section : App::Content().All<TrackSectionData>()) {
            if (!section->Tracks.empty() && !Contains(section->Tracks, theme->Track)) continue;
            SCOPED_TRACE(theme->Name() + ", " + section->Name());
            isNeverAtALoss |= !section->SpawnOnlyOnce && section->Events.empty() && section->MayBeginAt(0) &&
                              section->SpawnMaxDistance == 0;
            for (int from = 0; from < Places; ++from)
                EXPECT_TRUE(CanBePassed(*section, *theme, from)) << "from place " << from;
            for (auto& row : section->Rows) {
                for (char letter : row.substr(0, TrackSectionData::Cells + 2))
                    EXPECT_TRUE(letter == '.' || theme->Letters.Contains({letter})) << letter;
            }
        }
        EXPECT_TRUE(isNeverAtALoss) << theme->Name() << " needs a section for each metre, again and again";
    }
}

}  // namespace
