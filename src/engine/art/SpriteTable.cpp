#include "engine/art/SpriteTable.h"

#include <algorithm>
#include <unordered_map>

#include "engine/art/JsonFile.h"

namespace engine::art {
namespace {

namespace json = boost::json;

/// Reads one file; every fault is noted and the rest read on, so that an author sees them all at once.
class TableReader {
 public:
    TableReader(const std::filesystem::path& file, std::vector<std::string>& faults)
        : _file(file), _text(ReadText(file)), _faults(faults) {}

    void Read(std::vector<SpriteEntry>& entries) {
        json::value table = ReadJson(_file, _text, _faults);
        if (table.is_null()) return;
        FindPlaces();
        SpriteEntry emoji;
        emoji.Place = _file.string() + ": Emoji";
        const json::value* sprites = nullptr;
        if (auto* members = table.if_object())
            for (auto& [key, value] : *members) {
                if (key == "Emoji")
                    ReadMembers(value, emoji);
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
            if (key.Depth == 1) parent = key.Key;
            if (key.Depth != 2 || parent != "Sprites") continue;
            auto [place, isNew] = _lines.try_emplace(key.Key, key.Line);
            if (!isNew)
                _faults.push_back(Place(key.Key, key.Line) + " stands there twice, first in line " +
                                  std::to_string(place->second));
        }
    }
    std::string Place(const std::string& sprite, int line) const {
        return _file.string() + ":" + std::to_string(line) + ": \"" + sprite + "\"";
    }

    SpriteEntry ReadSprite(const std::string& name, const json::value& value, const SpriteEntry& emoji) {
        SpriteEntry entry;
        entry.Name = _file.stem().string() + "/" + name;
        entry.Place = Place(name, _lines[name]);
        if (value.is_string())
            entry.Picture = value.get_string();
        else
            ReadMembers(value, entry);
        if (entry.Picture.empty()) _faults.push_back(entry.Place + " names no picture");
        if (entry.Picture.ends_with(".svg")) return entry;
        if (entry.Size == 0) entry.Size = emoji.Size;
        if (entry.Shadow == 0) entry.Shadow = emoji.Shadow;
        return entry;
    }

    void ReadMembers(const json::value& value, SpriteEntry& entry) {
        if (!value.is_object()) return _faults.push_back(entry.Place + " should be an object");
        for (auto& [key, member] : value.get_object()) {
            bool isText = key == "Picture" || key == "Color";
            if (!isText && key != "Size" && key != "Shadow")
                _faults.push_back(entry.Place + " has an unknown key \"" + std::string(key) + "\"");
            else if (isText ? !member.is_string() : !member.is_number() || member.to_number<float>() < 0)
                _faults.push_back(entry.Place + ": " + std::string(key) + " should be a " +
                                  (isText ? "text" : "number, not below 0"));
            else if (isText)
                (key == "Picture" ? entry.Picture : entry.Color) = member.get_string();
            else
                (key == "Size" ? entry.Size : entry.Shadow) = member.to_number<float>();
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
    std::ranges::sort(files);
    std::vector<SpriteEntry> entries;
    for (auto& file : files) TableReader(file, faults).Read(entries);
    return entries;
}

}  // namespace engine::art
