#include "server/Accounts.h"

#include <algorithm>
#include <ctime>

#include "server/Secret.h"

namespace server {

Accounts::Account Accounts::Create(const std::string& device) {
    if (device.empty()) throw Refusal{400, "The address names no device"};
    std::string supportId = NewSecret().substr(0, 10);
    std::transform(supportId.begin(), supportId.end(), supportId.begin(), ::toupper);
    Query query(_database,
                "INSERT INTO accounts (device, supportId, lastActive) VALUES (?, ?, ?) RETURNING id", device,
                supportId, std::time(nullptr));
    query.Next();
    return {static_cast<std::int32_t>(query.Number(0)), supportId};
}

std::optional<Accounts::Account> Accounts::Find(const std::string& device) {
    Query query(_database, "SELECT id, supportId FROM accounts WHERE device = ? ORDER BY id DESC LIMIT 1",
                device);
    if (!query.Next()) return {};
    return Account{static_cast<std::int32_t>(query.Number(0)), query.Text(1)};
}

bool Accounts::Has(std::int32_t account) {
    return Query(_database, "SELECT 1 FROM accounts WHERE id = ?", account).Next();
}

std::string Accounts::NewRefreshToken(std::int32_t account) {
    std::string token = NewSecret();
    _database.Run("INSERT INTO refreshTokens (hash, account) VALUES (?, ?)", HashOf(token), account);
    return token;
}

std::optional<Accounts::Bearer> Accounts::Refresh(const std::string& refreshToken) {
    Query query(_database, "SELECT account FROM refreshTokens WHERE hash = ?", HashOf(refreshToken));
    if (!query.Next()) return {};
    std::time_t now = std::time(nullptr);
    Bearer bearer{NewSecret(), now + _bearerSeconds};
    _database.Run("DELETE FROM bearerTokens WHERE expires < ?", now);
    _database.Run("INSERT INTO bearerTokens (hash, account, expires) VALUES (?, ?, ?)", HashOf(bearer.Token),
                  query.Number(0), bearer.Expires);
    return bearer;
}

std::int32_t Accounts::OfBearer(const std::string& token) {
    const auto account = FindByBearer(token);
    if (!account) throw Refusal{401, "The bearer token is unknown or has expired"};
    return *account;
}

std::optional<std::int32_t> Accounts::FindByBearer(const std::string& token) {
    const std::time_t now = std::time(nullptr);
    Query query(_database,
                "SELECT id, lastActive FROM bearerTokens JOIN accounts ON id = account"
                " WHERE hash = ? AND expires >= ?",
                HashOf(token), now);
    if (!query.Next()) return {};
    const auto account = static_cast<std::int32_t>(query.Number(0));
    // Not each time: whoever only asks needn't wait for the disk, nor have others wait.
    constexpr std::time_t Exactness = 10;
    if (now - query.Number(1) >= Exactness)
        _database.Run("UPDATE accounts SET lastActive = ? WHERE id = ?", now, account);
    return account;
}

}  // namespace server
