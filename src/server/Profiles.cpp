#include "server/Profiles.h"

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
    const std::string matching = "WHERE instr(lower(name), lower(?)) > 0 ";
    Query count(_database, "SELECT count(*) FROM profiles " + matching, text);
    count.Next();
    Page<Profile> found(count.Number(0), page);
    Query query(_database, Select + matching + "ORDER BY name LIMIT ? OFFSET ?", text, found.Size,
                found.Offset());
    while (query.Next()) found.Items.push_back(Read(query));
    return found;
}

}  // namespace server
