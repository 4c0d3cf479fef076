#pragma once

#include <boost/json/fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/describe/Describe.h"
#include "engine/describe/JsonReader.h"

namespace engine {

/// A JSON text that cannot be read, with the line and what is wrong there.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Parses a text; comments and trailing commas are fine. Throws a JsonError.
boost::json::value ParseJson(std::string_view text);

boost::json::value WriteValue(const TypeTable& type, const void* value);
std::string WriteText(const TypeTable& type, const void* value);
Problems ReadText(std::string_view text, const TypeTable& type, void* value);

/// A described value as JSON: members by their names, moments as texts, enumerations as numbers, and a
/// "$type" first where an object is of another class than its slot says.
template <class T>
std::string ToJson(const T& value) {
    return WriteText(TableOf<T>(), &value);
}

/// Fills a described value from a JSON text; what the text leaves out keeps its value. Returns what did not
/// fit.
template <class T>
Problems FromJson(std::string_view text, T& value) {
    return ReadText(text, TableOf<T>(), &value);
}

}  // namespace engine
