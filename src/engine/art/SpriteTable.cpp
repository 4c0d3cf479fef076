/*
 * Turns the JSON tables of one folder into a flat list of sprite entries. Each file gets its own
 * reader, which parses the text, scans the same text again for the lines of its keys, and then
 * fills entries from the parsed values. Faults go into the caller's list, which the readers share.
 * A sprite with a fault still yields an entry, so a filled list alone does not mean that the
 * tables are sound.
 */
#include "engine/art/SpriteTable.h"

#include <algorithm>
#include <boost/json.hpp>
#include <unordered_map>

#include "engine/app/Files.h"
#include "engine/art/FindKeys.h"
#include "engine/describe/ParseJson.h"

namespace engine::art {
namespace {

namespace json = boost::json;

/// Reads one file; every fault is noted and the rest read on, so that an author sees them all at once.
class TableReader {
 public:
    TableReader(const std::filesystem::path& file, std::vector<std::string>& faults)
        : _file(file), _text(ReadFile(file).value_or("")), _faults(faults) {}

    void Read(std::vector<SpriteEntry>& entries) {
        json::value table = ParseJson(_text);
        FindPlaces();
        SpriteEntry emoji;
        emoji.Place = _file.string() + ": Emoji";
        // Kept until the loop is over: "Emoji" may stand after "Sprites", and its defaults must be
        // complete before a sprite copies them.
        const json::value* sprites = nullptr;
        if (auto* members = table.if_object())
            for (auto& [key, value] : *members) {
                if (key == "Emoji")
                    ReadMembers(value, emoji, false);
                else if (key == "Sprites")
                    sprites = &value;
                else
                    _faults.push_back(_file.string() + ": unknown key \"" + std::string(key) + "\"");
            }
        if (!sprites || !sprites->is_object())
            return _faults.push_back(_file.string() + ": has no object \"Sprites\"");
        for (auto& [name, value] : sprites->get_object()) entries.push_back(ReadSprite(name, value, emoji));
    }

 private:
    /// The sprites are the keys on the second level that do not belong to "Emoji".
    void FindPlaces() {
        std::string parent;
        for (KeyPlace& key : FindKeys(_text)) {
            // The parent is the last key seen on the first level, so this relies on keys coming in
            // the order of the text.
            if (key.Depth == 1) parent = key.Key;
            if (key.Depth != 2 || parent != "Sprites") continue;
            // try_emplace keeps the first line when a name comes twice, and the fault names both.
            auto [place, isNew] = _lines.try_emplace(key.Key, key.Line);
            if (!isNew)
                _faults.push_back(Place(key.Key, key.Line) + " stands there twice, first in line " +
                                  std::to_string(place->second));
        }
    }
    std::string Place(const std::string& sprite, int line) const {
        return _file.string() + ": line " + std::to_string(line) + ": \"" + sprite + "\"";
    }

    SpriteEntry ReadSprite(const std::string& name, const json::value& value, const SpriteEntry& emoji) {
        SpriteEntry entry;
        // Copies all the defaults, so it must come before the entry's own values are set. An SVG
        // starts with size and shadow 0 instead.
        if (!PictureOf(value).ends_with(".svg")) entry = emoji;
        entry.Name = _file.stem().string() + "/" + name;
        // Set before the members are read, since their faults begin with it. A "Place" member
        // replaces it for the faults that follow.
        entry.Place = Place(name, _lines[name]);
        entry.Picture = PictureOf(value);
        // A plain string is the picture itself. A number, say, is reported as no object and then
        // as naming no picture.
        if (!value.is_string()) ReadMembers(value, entry, true);
        if (entry.Picture.empty()) _faults.push_back(entry.Place + " names no picture");
        return entry;
    }

    static std::string PictureOf(const json::value& value) {
        const json::value* picture = value.is_object() ? value.get_object().if_contains("Picture") : &value;
        return picture && picture->is_string() ? std::string(picture->get_string()) : "";
    }

    void ReadMembers(const json::value& value, SpriteEntry& entry, bool isSprite) {
        if (!value.is_object()) return _faults.push_back(entry.Place + " should be an object");
        for (auto& [key, member] : value.get_object()) {
            // Under "Emoji" only Size and Shadow count; a Color there ends up as "is not known
            // here".
            bool isText =
                isSprite && (key == "Picture" || key == "Color" || key == "Shows" || key == "Place");
            bool isNumber = key == "Size" || key == "Shadow";
            if (isText && member.is_string())
                (key == "Picture" ? entry.Picture
                 : key == "Color" ? entry.Color
                 : key == "Shows" ? entry.Shows
                                  : entry.Place) = member.get_string();
            else if (isNumber && member.is_number() && member.to_number<double>() >= 0)
                (key == "Size" ? entry.Size : entry.Shadow) = member.to_number<float>();
            else
                _faults.push_back(entry.Place + ": " + std::string(key) +
                                  (isText     ? " should be a text"
                                   : isNumber ? " should be a number, not below 0"
                                              : " is not known here"));
        }
    }

    std::filesystem::path _file;
    std::string _text;
    std::vector<std::string>& _faults;
    std::unordered_map<std::string, int> _lines;
};

}  // namespace

std::vector<SpriteEntry> ReadSpriteTables(const std::filesystem::path& folder,
                                          std::vector<std::string>& faults) {
    std::vector<std::filesystem::path> files;
    for (auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().extension() == ".json") files.push_back(file.path());
    // Directory order is unspecified; sorting gives entries and faults the same order on each run.
    std::ranges::sort(files);
    std::vector<SpriteEntry> entries;
    for (auto& file : files) {
        // A file that cannot be parsed is noted as one fault, and the loop goes on with the next.
        try {
            TableReader(file, faults).Read(entries);
        } catch (const JsonError& error) {
            faults.push_back(file.string() + ": " + error.what());
        }
    }
    return entries;
}

}  // namespace engine::art
