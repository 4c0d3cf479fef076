#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// Whether a popup may lie on others, or waits until all of them are closed.
enum class PopupType : std::int32_t { Default, NonStackable };
BOOST_DESCRIBE_ENUM(PopupType, Default, NonStackable)

}  // namespace game
