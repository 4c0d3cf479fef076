#pragma once

#include <filesystem>

#include "engine/describe/JsonReader.h"

/// What waits for an object of the park to be built more often than it has stages would wait for ever, and so
/// would what waits for a level that the park or an animal never reaches.
engine::Problems CheckConditions(const std::filesystem::path& content);
