#include "engine/art/FindKeys.h"

#include <algorithm>

namespace engine::art {

std::vector<KeyPlace> FindKeys(const std::string& text) {
    std::vector<KeyPlace> keys;
    int depth = 0, line = 1;
    for (std::size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (c == '\n') ++line;
        if (c == '{') ++depth;
        if (c == '}') --depth;
        if (c == '/') {  // a comment
            bool isLong = text[i + 1] == '*';
            std::size_t end = std::min(text.find(isLong ? "*/" : "\n", i + 2), text.size());
            line += std::count(text.begin() + i, text.begin() + end, '\n');
            i = isLong ? end + 1 : end - 1;
        }
        if (c != '"') continue;
        std::size_t end = i + 1;
        while (text[end] != '"') end += text[end] == '\\' ? 2 : 1;
        std::size_t next = text.find_first_not_of(" \t\r\n", end + 1);
        if (next != std::string::npos && text[next] == ':')
            keys.push_back({text.substr(i + 1, end - i - 1), depth, line});
        i = end;
    }
    return keys;
}

}  // namespace engine::art
