#pragma once

#include "engine/base/Utf8.h"

namespace server {

/// Whether the games of others can show a text that a client sends. It may have line breaks only where there
/// are several lines.
inline bool CanBeShown(std::string_view text, bool hasLines = false) {
    while (!text.empty()) {
        const char32_t letter = engine::TakeLetter(text);
        if ((letter < ' ' && !(hasLines && letter == '\n')) || letter == 0xFFFD) return false;
    }
    return true;
}

}  // namespace server
