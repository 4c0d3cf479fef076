#pragma once

#include <algorithm>
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Contains.h"

namespace game {

/// The landscapes through which runs lead. Each window of the event has some of them.
enum class TrackType : std::int32_t { Starter, Savanna, Asia, Jungle, Winter };
BOOST_DESCRIBE_ENUM(TrackType, Starter, Savanna, Asia, Jungle, Winter)

/// Occasions on which special things lie about.
enum class EventType : std::int32_t { Halloween, Christmas };
BOOST_DESCRIBE_ENUM(EventType, Halloween, Christmas)

/// Whether something that its author has made for some landscapes, or for some occasions, comes in these.
/// What is for none in particular comes in all.
template <class T>
bool IsFor(const std::vector<T>& own, const std::vector<T>& now) {
    return own.empty() || std::ranges::any_of(own, [&](T each) { return Contains(now, each); });
}

std::string GetName(TrackType track);
std::string GetName(EventType occasion);

}  // namespace game
