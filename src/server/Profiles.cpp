#include "server/Profiles.h"

#include <algorithm>

namespace server {
namespace {

/// Every query for profiles begins so, and `Read` reads its rows.
const std::string Select =
    "SELECT account, name, level, lastActive, country, metadata"
    " FROM profiles JOIN accounts ON id = account ";

Profile Read(const Query& query) {
    return {.UserId = static_cast<std::int32_t>(query.Number(0)),
            .Name = query.Text(1),
            .Level = static_cast<std::int32_t>(query.Number(2)),
            .LastActive = engine::DateTime::FromUnixSeconds(query.Number(3)),
            .CountryCode = query.Text(4),
            .Metadata = query.OptionalText(5)};
}

}  // namespace

std::optional<Profile> Profiles::Find(std::int32_t player) {
    Query query(_database, Select + "WHERE account = ?", player);
    if (!query.Next()) return {};
    return Read(query);
}

bool Profiles::Save(const Profile& profile) {
    Query others(_database, "SELECT 1 FROM profiles WHERE name = ? AND account <> ?", profile.Name,
                 profile.UserId);
    if (others.Next()) return false;
    _database.Run(
        "INSERT INTO profiles (account, name, level, country, metadata) VALUES (?1, ?2, ?3, ?4, ?5)"
        " ON CONFLICT (account) DO UPDATE SET name = ?2, level = ?3, country = ?4, metadata = ?5",
        profile.UserId, profile.Name, profile.Level, profile.CountryCode, profile.Metadata);
    return true;
}

Page<Profile> Profiles::Search(const std::string& text, std::int32_t page) {
    const auto search = _names.For(text);
    std::vector<std::int32_t> players;
    Query all(_database, "SELECT account FROM profiles WHERE " + search.Condition + " ORDER BY name",
              search.Text);
    while (all.Next()) players.push_back(static_cast<std::int32_t>(all.Number(0)));

    Page<Profile> found(std::ssize(players), page);
    const std::int64_t end = std::min(found.Offset() + found.Size, std::ssize(players));
    for (std::int64_t i = found.Offset(); i < end; ++i) found.Items.push_back(*Find(players[i]));
    return found;
}

}  // namespace server
