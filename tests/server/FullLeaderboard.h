#pragma once

#include "server/Database.h"

/// Puts players on a leaderboard, all into one pool, as if they had come one after another: the first has 1
/// point, the next 2, and so on.
inline void FillLeaderboard(const std::filesystem::path& serverFile, const std::string& name, bool hasPools,
                            int players) {
    server::Database database(serverFile);
    server::Transaction all(database);
    database.Run("INSERT INTO pools (leaderboard, pooled, players, changes) VALUES (?1, ?2, ?3, ?3)", name,
                 hasPools, players);
    database.Run(
        "WITH RECURSIVE player(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM player WHERE number < ?)"
        " INSERT INTO scores (account, pool, score, reached)"
        " SELECT 1000000 + number, (SELECT max(id) FROM pools), number, number FROM player",
        players);
    all.Commit();
}
