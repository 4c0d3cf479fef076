#include "engine/describe/Describe.h"

#include <cstdio>

namespace engine {

bool Spelling<Color>::Read(std::string_view text, Color& color) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    float parts[4] = {0, 0, 0, 1};
    for (std::size_t i = 1; i < text.size(); i += 2) {
        int value = 0;
        for (char c : text.substr(i, 2)) {
            int digit = c >= '0' && c <= '9'   ? c - '0'
                        : c >= 'a' && c <= 'f' ? c - 'a' + 10
                        : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                               : -1;
            if (digit < 0) return false;
            value = value * 16 + digit;
        }
        parts[i / 2] = static_cast<float>(value) / 255;
    }
    color = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

std::string Spelling<Color>::Write(const Color& color) {
    auto byte = [](float part) { return static_cast<int>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    char text[16];
    std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b),
                  byte(color.a));
    return text;
}

bool Spelling<DateTime>::Read(std::string_view text, DateTime& moment) {
    auto read = DateTime::FromText(text);
    if (read) moment = *read;
    return read.has_value();
}
std::string Spelling<DateTime>::Write(const DateTime& moment) { return moment.ToText(); }

}  // namespace engine
