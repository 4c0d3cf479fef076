#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"

namespace game {

/// The landscapes through which runs lead. Each window of the event has some of them.
enum class TrackType : std::int32_t { Starter, Savanna, Asia, Jungle, Winter };
BOOST_DESCRIBE_ENUM(TrackType, Starter, Savanna, Asia, Jungle, Winter)

/// Occasions on which special things lie about.
enum class EventType : std::int32_t { Halloween, Christmas };
BOOST_DESCRIBE_ENUM(EventType, Halloween, Christmas)

std::string GetName(TrackType track);
std::string GetName(EventType occasion);

}  // namespace game
