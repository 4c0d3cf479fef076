#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// The string tables, by what their texts are for.
enum class LocaTable {
    General,
    MergeGrid,
    Popup,
    Beautify,
    MergeObjectNames,
    Tutorial,
    Shop,
    Notifications,
    Events,
    Guild,
    AlpacaRun,
};

/// The short way to a text in the player's language: `Loca::Get(LocaTable::Popup, "btn_ok")`. It is a line in
/// one of the tables in content/texts; a prefab shows it with `LocalizedText`. The build stops when a key
/// that stands in code or content like this one is in no table.
///
/// What players wrote enters a text with tags through `Fonts::Escaped`.
struct Loca {
    static std::string Get(LocaTable table, const std::string& key);
    /// For the tables "BeautifyPopups", "SkinEvent", "Animal", "ItemDescriptions" and "Names".
    static std::string Get(const std::string& table, const std::string& key);
    /// The text with something put into a place of it, as often as it is there: `Filled(text, "%%NAME%%",
    /// "Momo")`. An amount also chooses among the forms that the text has for it: "{$amount$|turn|turns}".
    static std::string Filled(std::string text, std::string_view place, std::string_view with);
    /// An amount as players read it: "1,250".
    static std::string Number(std::int64_t number);
    /// A distance: "130m".
    static std::string Metres(std::int64_t metres) {
        return Number(metres) + Get(LocaTable::General, "metres");
    }
    /// So many of all: "7/20".
    static std::string OutOf(std::int64_t number, std::int64_t all) {
        return Number(number) + "/" + Number(all);
    }
};

}  // namespace game
