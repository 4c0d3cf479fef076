#pragma once

#include <filesystem>

/// The folder of the programs and of what the game reads.
std::filesystem::path BuildFolder();

/// A new, empty folder for whoever asks.
std::filesystem::path FreshFolder();
