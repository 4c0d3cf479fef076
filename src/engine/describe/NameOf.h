#pragma once

#include <boost/describe/enum_to_string.hpp>
#include <string>
#include <type_traits>

namespace engine {

/// The name of a described enumeration's value, as it stands in the code: "Coin". Empty when it has none.
template <class Enumeration>
requires std::is_enum_v<Enumeration> std::string NameOf(Enumeration value) {
    return boost::describe::enum_to_string(value, "");
}

}  // namespace engine
