#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/Map.h"

namespace server {

/// What the command line says.
struct Options {
    std::filesystem::path File;     // the database
    std::vector<int> OldestClient;  // refuses clients of earlier versions
    bool Maintenance = false;
    int TokenLifetime = 3600;            // seconds
    engine::Map<std::string, int> Fail;  // the status that every request of an API gets, by the API's name
};

/// "0.2.9" as its numbers, so that it lies below "0.2.23"; empty, and below all others, when it is none.
std::vector<int> ReadVersion(std::string_view text);

/// Throws a std::invalid_argument that says how the program is used.
Options ReadOptions(const std::vector<std::string>& arguments);

}  // namespace server
