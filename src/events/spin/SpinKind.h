#pragma once

#include <boost/describe/enum.hpp>

namespace game {

/// How a machine is played: for turns that come from the board, or, when none are left, for diamonds. Each
/// way has its own prizes and its own bar.
enum class SpinKind { Normal, Premium };
BOOST_DESCRIBE_ENUM(SpinKind, Normal, Premium)

inline constexpr SpinKind SpinKinds[] = {SpinKind::Normal, SpinKind::Premium};

}  // namespace game
