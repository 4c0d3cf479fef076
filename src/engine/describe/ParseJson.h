#pragma once

#include <boost/json/fwd.hpp>
#include <stdexcept>
#include <string_view>

namespace engine {

/// A JSON text that cannot be read, with the line and what is wrong there.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Parses a text; comments and trailing commas are fine. Throws a JsonError.
boost::json::value ParseJson(std::string_view text);

/// The same for what people write: a key that an object has twice is an error, because the first of the two
/// would be lost.
boost::json::value ParseContent(std::string_view text);

}  // namespace engine
