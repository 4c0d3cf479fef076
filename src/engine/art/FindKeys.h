#pragma once

#include <string>
#include <vector>

namespace engine::art {

/// Where a key of a JSON text stands. Parsed values remember neither their lines nor keys given twice.
struct KeyPlace {
    std::string Key;
    int Depth = 0;  // 1 for the keys of the outermost object
    int Line = 0;   // from 1
};

/// All keys of a text that can be parsed, in order.
std::vector<KeyPlace> FindKeys(const std::string& text);

}  // namespace engine::art
