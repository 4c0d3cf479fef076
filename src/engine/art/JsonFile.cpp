#include "engine/art/JsonFile.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace engine::art {

std::string ReadText(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("cannot be read");
    std::ostringstream text;
    text << stream.rdbuf();
    return text.str();
}

boost::json::value ReadJson(const std::filesystem::path& file, const std::string& text,
                            std::vector<std::string>& faults) {
    boost::json::parse_options options;
    options.allow_comments = options.allow_trailing_commas = true;
    boost::json::parser parser({}, options);
    boost::json::error_code error;
    std::size_t end = parser.write_some(text, error);
    if (!error && text.find_first_not_of(" \t\r\n", end) != std::string::npos)
        error = boost::json::error::extra_data;
    if (!error) return parser.release();
    auto line = 1 + std::count(text.begin(), text.begin() + end, '\n');
    faults.push_back(file.string() + ":" + std::to_string(line) + ": " + error.message());
    return nullptr;
}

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
