#pragma once

#include <string>
#include <string_view>

#include "server/Database.h"

namespace server {

/// Finds the names that hold a text, in whatever letter case, without reading all of them. It follows its
/// table by itself, and takes in the names of older files. Guilds are found so:
///
///     NameIndex names{database, "guilds", "id", {"name", "tag"}};
///     const auto search = names.For("moon");
///     Query found(database, "SELECT id FROM guilds WHERE " + search.Condition, search.Text);
class NameIndex {
 public:
    /// Of what stands in these columns. The table's key is a whole number.
    NameIndex(Database& database, const std::string& table, const std::string& key,
              std::initializer_list<std::string> columns);

    struct Search {
        std::string Condition;  // on a row of the table; its ?1 stands for the text
        std::string Text;
    };
    Search For(std::string_view text);

 private:
    bool FindsFew(const std::string& matches, const std::string& text);

    Database& _database;
    std::string _index, _key;
    std::string _names;  // of a row, as one text
};

}  // namespace server
