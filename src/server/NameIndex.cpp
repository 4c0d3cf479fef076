#include "server/NameIndex.h"

#include "server/Text.h"

namespace server {
namespace {

/// All names of a row, and behind each of them two letters that no name has.
std::string NamesOf(const std::string& row, std::initializer_list<std::string> columns) {
    std::string names = "''";
    for (auto& column : columns) names += " || " + row + "." + column + " || char(1, 1)";
    return names;
}

}  // namespace

// SQLite's full-text search notes where each three letters stand that follow one another. As each letter of a
// name begins such a part, even its last one, shorter texts are found at the beginnings of parts.

NameIndex::NameIndex(Database& database, const std::string& table, const std::string& key,
                     std::initializer_list<std::string> columns)
    : _database(database), _index(table + "Names"), _key(key), _names(NamesOf(table, columns)) {
    const std::string before = NamesOf("old", columns), now = NamesOf("new", columns);
    const std::string add = "INSERT INTO " + _index + " (rowid, names) ";
    const std::string addNew = add + "VALUES (new." + key + ", " + now + "); ";
    const std::string removeOld = "INSERT INTO " + _index + " (" + _index +
                                  ", rowid, names) VALUES ('delete', old." + key + ", " + before + "); ";
    auto follow = [&](const std::string& change, const std::string& when, const std::string& work) {
        _database.Run("CREATE TRIGGER IF NOT EXISTS " + _index + "After" + change + " AFTER " + change +
                      " ON " + table + when + " BEGIN " + work + "END");
    };

    Transaction transaction(_database);
    _database.Run("CREATE VIRTUAL TABLE IF NOT EXISTS " + _index +
                  " USING fts5 (names, content = '', tokenize = 'trigram')");
    _database.Run("CREATE VIRTUAL TABLE IF NOT EXISTS " + _index + "Parts USING fts5vocab (" + _index +
                  ", instance)");
    follow("INSERT", "", addNew);
    follow("UPDATE", " WHEN " + before + " <> " + now, removeOld + addNew);
    follow("DELETE", "", removeOld);
    _database.Run(add + "SELECT " + key + ", " + _names + " FROM " + table +
                  " WHERE NOT EXISTS (SELECT 1 FROM " + _index + ")");
    transaction.Commit();
}

NameIndex::Search NameIndex::For(std::string_view text) {
    if (text.empty()) return {"?1 = ''", ""};          // all names hold that
    if (!CanBeShown(text)) return {"?1 IS NULL", ""};  // no name has such letters
    const std::string folded = Folded(text);
    const std::string matches =
        engine::ToCodePoints(text).size() < 3
            ? "SELECT doc FROM " + _index + "Parts WHERE term >= ?1 AND term <= ?1 || char(1114111)"
            : "SELECT rowid FROM " + _index + " WHERE names MATCH '\"' || replace(?1, '\"', '\"\"') || '\"'";
    if (FindsFew(matches, folded)) return {_key + " IN (" + matches + ")", folded};
    return {"holds(" + _names + ", ?1)", folded};
}

/// Otherwise all names are read sooner than those that it finds.
bool NameIndex::FindsFew(const std::string& matches, const std::string& text) {
    constexpr int Few = 4000;
    Query count(_database, "SELECT count(*) FROM (" + matches + " LIMIT ?2)", text, Few);
    return count.Next() && count.Number(0) < Few;
}

}  // namespace server
