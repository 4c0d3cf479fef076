#pragma once

#include <vector>

#include "engine/paint/Picture.h"
#include "runner/event/TrackType.h"

namespace game {

/// Where one window of the event leads to, as authors say it.
struct EventAlpacaRunTemplate {
    std::vector<TrackType> RunTracks = {TrackType::Starter};
    std::vector<EventType> RunEvents;
    OrNone<Sprite> TrackIcon, EventIcon;  // none: a map
    OrNone<Sprite> StartTabBackground;    // behind its window; none: the landscape, as runs see it
    BOOST_DESCRIBE_CLASS(EventAlpacaRunTemplate, (),
                         (RunTracks, RunEvents, TrackIcon, EventIcon, StartTabBackground), (), ())
    static constexpr std::string_view Needed[] = {"RunTracks"};
};

}  // namespace game
