#pragma once

#include <string>

#include "engine/base/Log.h"

/// Takes what is logged while it exists, line by line.
struct WithLog {
    std::string Logged;

    WithLog() = default;
    WithLog(const WithLog&) = delete;
    ~WithLog() { engine::Log::SetSink(_before); }

 private:
    engine::Log::Sink _before = engine::Log::SetSink(
        [this](engine::Log::Level, std::string_view line) { Logged.append(line) += "\n"; });
};
