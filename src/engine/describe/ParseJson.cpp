#include "engine/describe/ParseJson.h"

#include <boost/json.hpp>

namespace engine {

namespace json = boost::json;

json::value ParseJson(std::string_view text) {
    json::parse_options options;
    options.allow_comments = true;
    options.allow_trailing_commas = true;
    options.max_depth = 256;
    json::stream_parser parser({}, options);
    json::error_code error;
    std::size_t read = parser.write_some(text.data(), text.size(), error);
    if (!error && read == text.size()) parser.finish(error);
    if (!error && read == text.size()) return parser.release();

    std::string_view before = text.substr(0, read);
    auto line = std::count(before.begin(), before.end(), '\n') + 1;
    auto column = read - (before.rfind('\n') == std::string_view::npos ? 0 : before.rfind('\n') + 1) + 1;
    throw JsonError("line " + std::to_string(line) + ", column " + std::to_string(column) + ": " +
                    (error ? error.message() : "there is more behind the end"));
}

}  // namespace engine
