#include "programs/Translations.h"

#include <algorithm>
#include <boost/json.hpp>
#include <map>
#include <regex>
#include <set>

#include "engine/base/Utf8.h"
#include "engine/describe/ParseJson.h"

namespace {

namespace json = boost::json;
using engine::Problems;

constexpr const char* English = "en";

/// The texts of one kind in one language, and the file in which they stand.
struct Table {
    const TextFile* File;
    json::object Texts;
};
using Tables = std::map<std::string, Table>;

std::map<std::string, Tables> ReadTables(const std::vector<TextFile>& files, Problems& problems) {
    std::map<std::string, Tables> languages;
    for (auto& file : files) {
        if (file.Text.find("\"StringTable\"") == file.Text.npos) continue;
        try {
            const json::value content = engine::ParseContent(file.Text);
            const std::string language(content.at("labels").at(0).as_string());
            for (auto& [name, asset] : content.at("assets").as_object()) {
                const std::size_t slash = name.find('/');
                if ((slash == name.npos ? English : name.substr(0, slash)) != language)
                    problems.push_back(file.Place + ": \"" + std::string(name) + "\" and the label \"" +
                                       language + "\" name two languages");
                languages[language][name.substr(slash + 1)] = {&file, asset.at("Texts").as_object()};
            }
        } catch (const std::exception& error) {
            problems.push_back(file.Place + ": " + error.what());
        }
    }
    return languages;
}

/// For an amount that isn't 1: "{$amount$|turn|turns}" is "turns". These forms are each language's own
/// affair.
std::string ForMany(const std::string& text) {
    static const std::regex forms(R"(\{[^{|}]+\|[^{|}]*\|([^{|}]*)\})");
    return std::regex_replace(text, forms, "$1");
}

/// What a text must have in every language, sorted: tags, and places to fill ("$time$", "%%NAME%%"), each of
/// which may be there more than once.
std::string Marks(const std::string& text) {
    static const std::regex mark(R"(\$\w+\$?|%+\w+%+|<[^<>]+>|[{|}])");
    const std::string plain = ForMany(text);
    std::multiset<std::string> marks;
    for (std::sregex_iterator found(plain.begin(), plain.end(), mark), end; found != end; ++found) {
        const std::string one = found->str();
        const bool isPlace = one[0] == '$' || one[0] == '%';
        if (!isPlace || !marks.contains(one)) marks.insert(one);
    }
    std::string all;
    for (auto& one : marks) all += " " + one;
    return all;
}

/// How much room a text takes: letters, of which Japanese ones are twice as wide. Tags take none.
std::size_t Width(const std::string& text) {
    static const std::regex tag(R"(<[^<>]+>)");
    std::size_t width = 0;
    for (char32_t letter : engine::ToCodePoints(std::regex_replace(ForMany(text), tag, "")))
        width += letter >= 0x2E80 ? 2 : 1;
    return width;
}

/// Texts grow when they are translated, short ones most of all.
std::size_t Room(const std::string& english) { return 6 + Width(english) * 4 / 3; }

std::string TextOf(const json::object& texts, std::string_view key) {
    const json::value* text = texts.if_contains(key);
    return text && text->is_string() ? std::string(text->get_string()) : "";
}

/// What the author of a table wrote about the next key, or above the paragraph in which it stands.
class Remarks {
 public:
    explicit Remarks(std::string_view source) : _rest(source) {}

    void GoTo(std::string_view key) {
        const std::size_t end = _rest.find("\"" + std::string(key) + "\":");
        if (end == _rest.npos) return;  // its paragraph goes on
        std::string_view before = _rest.substr(0, end);
        _rest.remove_prefix(end);
        for (std::size_t line = before.find('\n'); !before.empty(); line = before.find('\n')) {
            Read(before.substr(0, line));
            before.remove_prefix(line == before.npos ? before.size() : line + 1);
        }
    }
    std::string Take() { return std::exchange(_remarks, ""); }

 private:
    void Read(std::string_view line) {
        const std::size_t first = line.find_first_not_of(' ');
        if (line.empty()) _remarks = "\n";  // those above were for another paragraph
        if (first != line.npos && line.substr(first).starts_with("//"))
            _remarks += "    " + std::string(line.substr(first)) + "\n";
    }

    std::string_view _rest;
    std::string _remarks;
};

/// One language beside English.
class Comparison {
 public:
    Comparison(std::string language, const Tables& english, Tables& texts, Problems& problems)
        : _language(std::move(language)), _problems(problems) {
        for (auto& [name, table] : texts)
            if (!english.contains(name))
                problems.push_back(table.File->Place + ": there is no English table \"" + name + "\"");
        for (auto& [name, table] : english) Compare(name, table, texts[name]);
    }

    std::vector<MadeFile> ToDo;
    std::string Summary() const {
        return _language + ": " + std::to_string(_missing) + " of " + std::to_string(_all) +
               " texts are missing, " + std::to_string(_long) + " are too long, " + std::to_string(_old) +
               " are no longer needed";
    }

 private:
    void Compare(const std::string& name, const Table& english, const Table& own) {
        std::string lines = CompareTexts(english, own);
        for (auto& [key, text] : own.Texts) {
            if (english.Texts.contains(key)) continue;
            ++_old;
            lines += Line(key, TextOf(own.Texts, key), "English no longer has it");
        }
        if (lines.empty()) return;
        if (lines.front() == '\n') lines.erase(0, 1);
        ToDo.push_back({_language + "/" + name + ".json",
                        "{ \"type\": \"StringTable\", \"labels\": [\"" + _language + "\"], \"assets\": { \"" +
                            _language + "/" + name + "\": { \"Texts\": {\n" + lines + "} } } }\n"});
    }

    static std::string Line(std::string_view key, const std::string& text, const std::string& remark) {
        return "    \"" + std::string(key) + "\": " + json::serialize(json::string(text)) + ",  // " +
               remark + "\n";
    }

    /// Answers a line for each text that is missing or too long, below what its author says of it.
    std::string CompareTexts(const Table& english, const Table& own) {
        std::string lines;
        // Names, which are their own keys, stay as they are; unless most are written in letters of its own.
        const bool keepsNames = own.Texts.size() * 2 < english.Texts.size();
        Remarks remarks(english.File->Text);
        for (auto& [key, value] : english.Texts) {
            remarks.GoTo(key);
            const std::string source = TextOf(english.Texts, key), text = TextOf(own.Texts, key);
            const std::size_t room = Room(source);
            if (source.empty() || (text.empty() && source == key && keepsNames)) continue;
            ++_all;
            if (text.empty()) {
                ++_missing;
                lines += remarks.Take() + Line(key, source, std::to_string(room));
                continue;
            }
            if (Marks(text) != Marks(source))
                _problems.push_back(own.File->Place + ": \"" + std::string(key) + "\" has" + Marks(text) +
                                    ", but in English" + Marks(source));
            if (Width(text) <= room) continue;
            ++_long;
            lines +=
                remarks.Take() + Line(key, text,
                                      "takes " + std::to_string(Width(text)) + " of " + std::to_string(room) +
                                          ": " + json::serialize(json::string(source)));
        }
        return lines;
    }

    std::string _language;
    Problems& _problems;
    int _all = 0, _missing = 0, _long = 0, _old = 0;
};

}  // namespace

Translations::Translations(const std::vector<TextFile>& files, Problems& problems) {
    std::map<std::string, Tables> languages = ReadTables(files, problems);
    const Tables english = std::move(languages[English]);
    languages.erase(English);
    for (auto& [language, texts] : languages) {
        Comparison comparison(language, english, texts, problems);
        ToDo.insert(ToDo.end(), comparison.ToDo.begin(), comparison.ToDo.end());
        Summary.push_back(comparison.Summary());
    }
}
