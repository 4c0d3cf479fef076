#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "server/Database.h"
#include "server/Request.h"

namespace server {

/// The players' accounts, and how a player proves to be one of them: a refresh token, which the game keeps,
/// buys a bearer token, which each request shows and which soon expires. Of both only hashes are kept.
class Accounts {
 public:
    Accounts(Database& database, int bearerSeconds) : _database(database), _bearerSeconds(bearerSeconds) {}

    struct Account {
        std::int32_t Id;
        std::string SupportId;  // short enough to be read out to the support
    };
    Account Create(const std::string& device);
    /// The newest account that was made on the device.
    std::optional<Account> Find(const std::string& device);
    bool Has(std::int32_t account);

    std::string NewRefreshToken(std::int32_t account);

    struct Bearer {
        std::string Token;
        std::int64_t Expires;  // in seconds since 1970
    };
    /// Empty when no account has that refresh token. Earlier bearer tokens stay valid.
    std::optional<Bearer> Refresh(const std::string& refreshToken);

    /// The account whose bearer token the request shows. Refuses a request without a valid one.
    std::int32_t Of(const Request& request) { return OfBearer(request.Token); }
    std::int32_t OfBearer(const std::string& token);
    /// None for a stranger, or a token that has expired.
    std::optional<std::int32_t> FindByBearer(const std::string& token);

 private:
    Database& _database;
    int _bearerSeconds;
};

}  // namespace server
