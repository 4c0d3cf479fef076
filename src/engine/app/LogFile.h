#pragma once

#include <filesystem>

#include "engine/base/Log.h"

namespace engine {

/// Takes the game's log while it exists, and all that libraries print, so that a terminal shows only what its
/// reader needs to know. A file that is full becomes FILE.old, in place of the one before, and a new one
/// begins.
class LogFile {
 public:
    explicit LogFile(std::filesystem::path file);
    ~LogFile();
    LogFile(const LogFile&) = delete;
    LogFile& operator=(const LogFile&) = delete;

    static constexpr std::size_t Full = 1'000'000;  // bytes

 private:
    void Open() const;

    std::filesystem::path _file;
    int _terminal;  // what the standard error stream was before
    Log::Sink _before;
};

}  // namespace engine
