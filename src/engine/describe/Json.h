#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <string_view>

#include "engine/describe/Describe.h"
#include "engine/describe/JsonReader.h"
#include "engine/describe/ParseJson.h"

namespace engine {

boost::json::value WriteValue(const TypeTable& type, const void* value);
/// Of a record that only this game writes, members that its type lacks are a problem: something is damaged,
/// or lost.
enum class WrittenBy { ThisGame, Others };
Problems ReadValue(const boost::json::value& json, const TypeTable& type, void* value,
                   WrittenBy writer = WrittenBy::Others);
std::string WriteText(const TypeTable& type, const void* value);
Problems ReadText(std::string_view text, const TypeTable& type, void* value);

/// A described value as JSON: members by their names, moments as texts, enumerations as numbers, and a
/// "$type" first where an object is of another class than its slot says. Pictures are left out.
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
