#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/DateTime.h"
#include "server/Database.h"
#include "server/NameIndex.h"
#include "server/Page.h"

namespace server {

/// What players see of each other.
struct Profile {
    std::int32_t UserId = 0;
    std::string Name;
    std::int32_t Level = 0;
    engine::DateTime LastActive;
    std::string CountryCode;
    std::optional<std::string> Metadata;  // the game's own, such as the avatar

    static constexpr std::string_view JsonNames[] = {"userId",     "name",        "level",
                                                     "lastActive", "countryCode", "metadata"};
};

class Profiles {
 public:
    explicit Profiles(Database& database)
        : _database(database), _names(database, "profiles", "account", {"name"}) {}

    std::optional<Profile> Find(std::int32_t player);
    /// Keeps what the player may write of it. False when another player has that name, in whatever letter
    /// case.
    bool Save(const Profile& profile);
    /// Those with the text in their name, by name.
    Page<Profile> Search(const std::string& text, std::int32_t page);

 private:
    Database& _database;
    NameIndex _names;
};

}  // namespace server
