#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// The moods of the story's characters. A figure's `Animator` has a flag of the same name for each.
enum class StoryCharacterAnimation : std::int32_t { Normal, Happy, Sad, Exited, Love, Thinking };
BOOST_DESCRIBE_ENUM(StoryCharacterAnimation, Normal, Happy, Sad, Exited, Love, Thinking)

}  // namespace game
