#pragma once

#include <filesystem>

#include "engine/describe/JsonReader.h"

/// Names the pictures that neither content nor code names: they only take room.
engine::Problems CheckPictures(const std::filesystem::path& content, const std::filesystem::path& sources);
