#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Map.h"

namespace server {

/// What the command line says.
struct Options {
    std::filesystem::path File;                    // the database
    std::optional<std::vector<int>> OldestClient;  // refuses clients of earlier versions
    bool Maintenance = false;
    int TokenLifetime = 3600;            // seconds
    std::vector<std::int32_t> Support;   // the accounts that may read other players' saves
    engine::Map<std::string, int> Fail;  // the status that every request of an API gets, by the API's name
    engine::Map<std::string, int> Lose;  // how many answers get lost, by "API/METHOD"
    std::filesystem::path Prices;        // of the trial store; without them there is none
    int AllowAfter = 60;                 // seconds, after which a payment that needs permission has it
    int GuildCooldown = 12 * 3600;       // seconds, in which who has left a guild can't join one
    bool TrialGuilds = false;            // fills the server with guilds, people and talk
    bool TrialRankings = false;          // has people with points on each leaderboard with pools
    std::size_t MostLines = 20'000;      // that are open at the same time, if the system allows them
    int MostChanges = 100;               // of a player, within ten seconds
    int LineLifetime = 0;                // seconds, after which open lines are cut; 0 cuts none
    bool PassOn = false;                 // what a player's game says on its line to those of all others
};

/// Throws a std::invalid_argument that says how the program is used.
Options ReadOptions(const std::vector<std::string>& arguments);

}  // namespace server
