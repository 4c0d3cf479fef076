#include "server/Database.h"

#include <sqlite3.h>

#include <stdexcept>

#include "server/Tables.h"
#include "server/Text.h"

namespace server {
namespace {

/// Never says the values, which may be secrets.
void Check(bool succeeded, sqlite3* connection) {
    if (!succeeded) throw std::runtime_error(sqlite3_errmsg(connection));
}

/// "holds(name, 'zo')": whether it stands in the name, in whatever letter case. The part comes in small
/// letters.
void Holds(sqlite3_context* call, int, sqlite3_value** values) {
    auto text = [&](int place) {
        auto* letters = reinterpret_cast<const char*>(sqlite3_value_text(values[place]));
        return std::string_view(letters ? letters : "", sqlite3_value_bytes(values[place]));
    };
    sqlite3_result_int(call, Folded(text(0)).find(text(1)) != std::string::npos);
}

}  // namespace

void Database::Closer::operator()(sqlite3* connection) const { sqlite3_close(connection); }

Database::Database(const std::filesystem::path& file) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    sqlite3* connection = nullptr;
    int result = sqlite3_open(file.c_str(), &connection);
    _connection.reset(connection);
    Check(result == SQLITE_OK, connection);
    sqlite3_busy_timeout(connection, 5000);  // while another server writes
    Run("PRAGMA journal_mode = WAL");        // a change waits for the disk once, not several times
    constexpr int Kind = SQLITE_UTF8 | SQLITE_DETERMINISTIC;
    Check(
        sqlite3_create_function(connection, "holds", 2, Kind, nullptr, &Holds, nullptr, nullptr) == SQLITE_OK,
        connection);

    Transaction transaction(*this);
    for (const char* table : Tables) Run(table);
    transaction.Commit();
}

Query::Query(Database& database, std::string_view sql, std::nullptr_t)
    : _connection(database._connection.get()) {
    int size = static_cast<int>(sql.size());
    Check(sqlite3_prepare_v2(_connection, sql.data(), size, &_statement, nullptr) == SQLITE_OK, _connection);
}

Query::~Query() { sqlite3_finalize(_statement); }

bool Query::Next() {
    int result = sqlite3_step(_statement);
    Check(result == SQLITE_ROW || result == SQLITE_DONE, _connection);
    return result == SQLITE_ROW;
}

std::int64_t Query::Number(int column) const { return sqlite3_column_int64(_statement, column); }

std::string Query::Text(int column) const { return OptionalText(column).value_or(""); }

std::optional<std::string> Query::OptionalText(int column) const {
    auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
    if (!text) return {};
    return std::string(text, sqlite3_column_bytes(_statement, column));
}

void Query::Bind(int place, std::int64_t value) {
    Check(sqlite3_bind_int64(_statement, place, value) == SQLITE_OK, _connection);
}

void Query::Bind(int place, std::string_view value) {
    const char* text = value.data() ? value.data() : "";  // a null pointer would be NULL
    Check(sqlite3_bind_text64(_statement, place, text, value.size(), SQLITE_TRANSIENT, SQLITE_UTF8) ==
              SQLITE_OK,
          _connection);
}

void Query::Bind(int place, const std::optional<std::string>& value) {
    if (value) Bind(place, *value);  // a place without a value is NULL
}

Transaction::Transaction(Database& database) : _database(database) { _database.Run("BEGIN IMMEDIATE"); }

Transaction::~Transaction() {
    if (!_open) return;
    try {
        _database.Run("ROLLBACK");
    } catch (const std::exception&) {
        // SQLite has rolled back by itself, as it does when the disk is full.
    }
}

void Transaction::Commit() {
    _database.Run("COMMIT");
    _open = false;
}

}  // namespace server
