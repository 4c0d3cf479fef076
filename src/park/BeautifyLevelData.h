#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

namespace game {

/// A level of the park, and what it takes to reach the next.
struct BeautifyLevelData {
    std::string NeededItemIdentifier;
    std::int32_t NeededItemAmount = 0;
    BOOST_DESCRIBE_CLASS(BeautifyLevelData, (), (NeededItemIdentifier, NeededItemAmount), (), ())
};

}  // namespace game
