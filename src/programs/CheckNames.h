#pragma once

#include <filesystem>

#include "engine/describe/JsonReader.h"

/// Counts, what tutorials point at and who has a wish are found by names that nobody declares. One that is
/// written nowhere else leads nowhere: what waits for it would never come.
engine::Problems CheckNames(const std::filesystem::path& content, const std::filesystem::path& sources);
