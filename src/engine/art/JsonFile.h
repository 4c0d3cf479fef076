#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <string>
#include <vector>

namespace engine::art {

std::string ReadText(const std::filesystem::path& file);

/// Reads a JSON file in which comments and trailing commas are allowed. On a syntax error it adds one line to
/// the faults and returns null.
boost::json::value ReadJson(const std::filesystem::path& file, const std::string& text,
                            std::vector<std::string>& faults);

/// Where a key stands: JSON values remember neither their line nor keys given twice.
struct KeyPlace {
    std::string Key;
    int Depth = 0;  // 1 for the keys of the outermost object
    int Line = 0;   // from 1
};
/// All keys of a text that ReadJson accepted, in order.
std::vector<KeyPlace> FindKeys(const std::string& text);

}  // namespace engine::art
