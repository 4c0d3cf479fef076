#include "engine/describe/ParseJson.h"

#include <boost/json.hpp>
#include <boost/json/basic_parser_impl.hpp>
#include <set>

namespace engine {

namespace json = boost::json;

namespace {

json::parse_options Options() {
    json::parse_options options;
    options.allow_comments = true;
    options.allow_trailing_commas = true;
    options.max_depth = 256;
    return options;
}

[[noreturn]] void Fail(std::string_view text, std::size_t place, const std::string& reason) {
    std::string_view before = text.substr(0, place);
    auto line = std::count(before.begin(), before.end(), '\n') + 1;
    auto column = place - (before.rfind('\n') == std::string_view::npos ? 0 : before.rfind('\n') + 1) + 1;
    throw JsonError("line " + std::to_string(line) + ", column " + std::to_string(column) + ": " + reason);
}

/// Passes over everything but the keys, and stops at the first that its object has already.
struct KeyWatcher {
    static constexpr std::size_t max_object_size = -1, max_array_size = -1;
    static constexpr std::size_t max_key_size = -1, max_string_size = -1;
    using Text = json::string_view;
    using Error = json::error_code;

    std::vector<std::set<std::string>> Objects;
    std::string Key;

    bool on_object_begin(Error&) { return Objects.emplace_back(), true; }
    bool on_object_end(std::size_t, Error&) { return Objects.pop_back(), true; }
    bool on_key_part(Text part, std::size_t, Error&) { return Key.append(part.data(), part.size()), true; }
    bool on_key(Text part, std::size_t size, Error& error) {
        on_key_part(part, size, error);
        if (!Objects.back().insert(Key).second) return error = json::error::not_exact, false;
        return Key.clear(), true;
    }

    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_array_begin(Error&) { return true; }
    bool on_array_end(std::size_t, Error&) { return true; }
    bool on_string_part(Text, std::size_t, Error&) { return true; }
    bool on_string(Text, std::size_t, Error&) { return true; }
    bool on_number_part(Text, Error&) { return true; }
    bool on_int64(std::int64_t, Text, Error&) { return true; }
    bool on_uint64(std::uint64_t, Text, Error&) { return true; }
    bool on_double(double, Text, Error&) { return true; }
    bool on_bool(bool, Error&) { return true; }
    bool on_null(Error&) { return true; }
    bool on_comment_part(Text, Error&) { return true; }
    bool on_comment(Text, Error&) { return true; }
};

}  // namespace

json::value ParseJson(std::string_view text) {
    json::parse_options options = Options();
    options.allow_invalid_utf8 = true;  // one broken letter in a name must not cost a player everything
    json::stream_parser parser({}, options);
    json::error_code error;
    std::size_t read = parser.write_some(text.data(), text.size(), error);
    if (!error && read == text.size()) parser.finish(error);
    if (!error && read == text.size()) return parser.release();
    Fail(text, read, error ? error.message() : "there is more behind the end");
}

json::value ParseContent(std::string_view text) {
    json::basic_parser<KeyWatcher> parser(Options());
    json::error_code error;
    std::size_t read = parser.write_some(false, text.data(), text.size(), error);
    bool isDouble = error == json::error::not_exact;
    if (error)
        Fail(text, read, isDouble ? "\"" + parser.handler().Key + "\" is there twice" : error.message());
    return ParseJson(text);
}

}  // namespace engine
