#pragma once

namespace server {

/// All that the server keeps. Files of earlier versions live on: add tables, and leave those that are there.
/// Moments are seconds since 1970.
inline constexpr const char* Tables[] = {
    "CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY AUTOINCREMENT, device TEXT NOT NULL,"
    " supportId TEXT NOT NULL UNIQUE, lastActive INTEGER NOT NULL, acceptedTerms INTEGER NOT NULL DEFAULT 0)",
    "CREATE INDEX IF NOT EXISTS accountsOfDevice ON accounts (device)",
    "CREATE TABLE IF NOT EXISTS refreshTokens (hash TEXT PRIMARY KEY, account INTEGER NOT NULL)",
    "CREATE TABLE IF NOT EXISTS bearerTokens (hash TEXT PRIMARY KEY, account INTEGER NOT NULL,"
    " expires INTEGER NOT NULL)",
    "CREATE INDEX IF NOT EXISTS bearerTokensByEnd ON bearerTokens (expires)",
    "CREATE TABLE IF NOT EXISTS profiles (account INTEGER PRIMARY KEY, name TEXT NOT NULL COLLATE NOCASE "
    "UNIQUE,"
    " level INTEGER NOT NULL, country TEXT NOT NULL, metadata TEXT)",
    "CREATE TABLE IF NOT EXISTS saves (account INTEGER PRIMARY KEY, content TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS appStarts (account INTEGER NOT NULL, moment INTEGER NOT NULL,"
    " version TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS payments (account INTEGER NOT NULL, moment INTEGER NOT NULL,"
    " tokenHash TEXT NOT NULL, product TEXT NOT NULL, store TEXT NOT NULL, price TEXT NOT NULL,"
    " currency TEXT NOT NULL)",
    "CREATE INDEX IF NOT EXISTS paymentsByToken ON payments (tokenHash)",
    "CREATE TABLE IF NOT EXISTS pools (id INTEGER PRIMARY KEY, leaderboard TEXT NOT NULL,"
    " pooled INTEGER NOT NULL, players INTEGER NOT NULL DEFAULT 0, changes INTEGER NOT NULL DEFAULT 0)",
    "CREATE INDEX IF NOT EXISTS poolsOfLeaderboard ON pools (leaderboard, pooled, players)",
    // The pool counts its changes: "reached" is the one that brought this score.
    "CREATE TABLE IF NOT EXISTS scores (account INTEGER NOT NULL, pool INTEGER NOT NULL,"
    " score INTEGER NOT NULL, reached INTEGER NOT NULL, PRIMARY KEY (account, pool)) WITHOUT ROWID",
    // From the last place up: so the places ahead are counted twice as fast.
    "CREATE INDEX IF NOT EXISTS scoresInOrder ON scores (pool, score, reached DESC)",
    // What the game has begun to buy, and how that ended.
    "CREATE TABLE IF NOT EXISTS transactions (id TEXT PRIMARY KEY, account INTEGER NOT NULL,"
    " product TEXT NOT NULL, moment INTEGER NOT NULL, state TEXT NOT NULL)",
    // The trial store's. A payment that somebody must allow is paid from a later moment on.
    "CREATE TABLE IF NOT EXISTS purchases (receipt TEXT PRIMARY KEY, account INTEGER NOT NULL,"
    " product TEXT NOT NULL, paidFrom INTEGER NOT NULL, confirmed INTEGER NOT NULL DEFAULT 0)",
    "CREATE INDEX IF NOT EXISTS purchasesOfAccount ON purchases (account, confirmed)",
    // When a guild ends, so do the rows of all tables that name it in a column "guild". "members" counts
    // those in the next table.
    "CREATE TABLE IF NOT EXISTS guilds (id INTEGER PRIMARY KEY AUTOINCREMENT,"
    " tag TEXT NOT NULL COLLATE NOCASE UNIQUE, name TEXT NOT NULL COLLATE NOCASE UNIQUE,"
    " description TEXT NOT NULL, language TEXT NOT NULL, open INTEGER NOT NULL,"
    " members INTEGER NOT NULL DEFAULT 0)",
    // Who came first has the lowest number.
    "CREATE TABLE IF NOT EXISTS guildMembers (number INTEGER PRIMARY KEY AUTOINCREMENT,"
    " account INTEGER NOT NULL UNIQUE, guild INTEGER NOT NULL, role INTEGER NOT NULL)",
    "CREATE INDEX IF NOT EXISTS guildMembersOfGuild ON guildMembers (guild)",
    "CREATE TABLE IF NOT EXISTS guildLeavers (account INTEGER PRIMARY KEY, moment INTEGER NOT NULL)",
    // One side has asked the other, and waits. Of an invitation, "inviter" is the member who sent it.
    "CREATE TABLE IF NOT EXISTS recruitments (id INTEGER PRIMARY KEY, guild INTEGER NOT NULL,"
    " account INTEGER NOT NULL, side INTEGER NOT NULL, inviter INTEGER, text TEXT NOT NULL,"
    " moment INTEGER NOT NULL, UNIQUE (guild, account))",
    "CREATE INDEX IF NOT EXISTS recruitmentsOfAccount ON recruitments (account)",
    // The side that may not ask again.
    "CREATE TABLE IF NOT EXISTS recruitmentBlocks (guild INTEGER NOT NULL, account INTEGER NOT NULL,"
    " side INTEGER NOT NULL, PRIMARY KEY (guild, account, side)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS guildMessages (id INTEGER PRIMARY KEY AUTOINCREMENT, guild INTEGER NOT NULL,"
    " sender INTEGER NOT NULL, moment INTEGER NOT NULL, text TEXT NOT NULL,"
    " pinned INTEGER NOT NULL DEFAULT 0)",
    "CREATE INDEX IF NOT EXISTS guildMessagesOfGuild ON guildMessages (guild)",
    // "infos" are a list in JSON.
    "CREATE TABLE IF NOT EXISTS guildHistory (id INTEGER PRIMARY KEY, guild INTEGER NOT NULL,"
    " action INTEGER NOT NULL, infos TEXT NOT NULL, moment INTEGER NOT NULL)",
    "CREATE INDEX IF NOT EXISTS guildHistoryOfGuild ON guildHistory (guild)",
};

}  // namespace server
