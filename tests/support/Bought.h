#pragma once

#include <string>

#include "server/Database.h"
#include "support/Server.h"

/// What the books of the server's trial store say: how often a product was bought, or how many of those meet
/// a condition, such as "confirmed = 0".
inline int Bought(const Server& server, const std::string& product, const std::string& condition = "1") {
    server::Database database(server.File());
    server::Query query(database, "SELECT COUNT(*) FROM purchases WHERE product = ? AND " + condition,
                        product);
    query.Next();
    return static_cast<int>(query.Number(0));
}

/// Somebody allows all payments that wait for permission.
inline void AllowPayments(const Server& server) {
    server::Database(server.File()).Run("UPDATE purchases SET paidFrom = 0");
}
