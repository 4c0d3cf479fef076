#include "runner/event/TrackType.h"

#include "core/localization/Loca.h"
#include "engine/describe/NameOf.h"

namespace game {

std::string GetName(TrackType track) { return Loca::Get(LocaTable::AlpacaRun, "track_" + NameOf(track)); }

std::string GetName(EventType occasion) {
    return Loca::Get(LocaTable::AlpacaRun, "event_" + NameOf(occasion));
}

}  // namespace game
