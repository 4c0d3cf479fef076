#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

/// The one file that holds everything the server knows; while a server runs, the latest changes lie in two
/// more beside it. Other servers may use the same file. Every failure throws.
class Database {
 public:
    explicit Database(const std::filesystem::path& file);

    /// Runs a statement that has no result to read. Question marks in it stand for the values.
    template <class... Values>
    void Run(std::string_view sql, const Values&... values);

 private:
    friend class Query;
    struct Closer {
        void operator()(sqlite3* connection) const;
    };
    std::unique_ptr<sqlite3, Closer> _connection;
};

/// A statement and the rows that it finds:
///
///     Query query(database, "SELECT name FROM profiles WHERE level > ?", 5);
///     while (query.Next()) names.push_back(query.Text(0));
class Query {
 public:
    template <class... Values>
    Query(Database& database, std::string_view sql, const Values&... values) : Query(database, sql, nullptr) {
        int place = 0;
        (Bind(++place, values), ...);
    }
    ~Query();
    Query(const Query&) = delete;

    /// Goes to the first row, then to the next one; false behind the last.
    bool Next();
    std::int64_t Number(int column) const;
    std::string Text(int column) const;
    std::optional<std::string> OptionalText(int column) const;

 private:
    Query(Database& database, std::string_view sql, std::nullptr_t);
    void Bind(int place, std::int64_t value);
    void Bind(int place, std::string_view value);
    void Bind(int place, const std::string& value) { Bind(place, std::string_view(value)); }
    void Bind(int place, const std::optional<std::string>& value);

    sqlite3* _connection;
    sqlite3_stmt* _statement = nullptr;
};

template <class... Values>
void Database::Run(std::string_view sql, const Values&... values) {
    Query(*this, sql, values...).Next();
}

/// Everything done in its life, or nothing of it when it ends without `Commit`.
class Transaction {
 public:
    explicit Transaction(Database& database);
    ~Transaction();
    void Commit();

 private:
    Database& _database;
    bool _open = true;
};

}  // namespace server
