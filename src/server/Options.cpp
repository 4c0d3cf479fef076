#include "server/Options.h"

#include <charconv>
#include <limits>
#include <stdexcept>

#include "engine/base/Version.h"

namespace server {
namespace {

constexpr const char* Usage =
    "Usage: server FILE [OPTION...]\n"
    "Serves the game from the database FILE, until it is asked to end or the program that started it has\n"
    "ended. Its first line says where.\n"
    "  --oldest-client VERSION   refuses the clients of earlier versions\n"
    "  --maintenance             tells clients to come back later\n"
    "  --token-lifetime SECONDS  how long a client needs no new bearer token; 3600 unless given\n"
    "  --support ACCOUNT         lets the account of that number read the saves of all others\n"
    "  --fail API=STATUS         answers every request of that API with the status\n"
    "  --lose API/METHOD=TIMES   does what such requests ask, but their first answers get lost\n"
    "  --prices FILE             has a trial store, where players get all this for nothing\n"
    "  --allow-after SECONDS     how long payments there wait for permission; 60 unless given\n"
    "  --guild-cooldown SECONDS  how long who has left a guild can't join one; 43200 unless given\n"
    "  --trial-rankings          has thirty people with points on each new leaderboard with pools\n"
    "  --trial-guilds            has guilds, people and talk, and people who want to join each new guild\n"
    "  --most-lines COUNT        how many lines may be open at the same time; 20000 unless given\n"
    "  --most-changes COUNT      how much a player may do within ten seconds; 100 unless given\n"
    "  --line-lifetime SECONDS   cuts every open line after that time\n"
    "  --pass-on                 passes on what players' games say on their lines to those of all others";

int NumberFrom(std::string_view text, int lowest, int highest) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < lowest || number > highest)
        throw std::invalid_argument("\"" + std::string(text) + "\" is no number that fits here\n" + Usage);
    return number;
}

/// "NAME=NUMBER"
void ReadPair(const std::string& text, engine::Map<std::string, int>& into, int lowest, int highest) {
    const std::size_t equals = text.find('=');
    into[text.substr(0, equals)] = NumberFrom(text.substr(equals + 1), lowest, highest);
}

}  // namespace

Options ReadOptions(const std::vector<std::string>& arguments) {
    Options options;
    for (auto argument = arguments.begin(); argument != arguments.end(); ++argument) {
        auto value = [&]() -> const std::string& {
            if (std::next(argument) == arguments.end()) throw std::invalid_argument(Usage);
            return *++argument;
        };
        if (*argument == "--maintenance") {
            options.Maintenance = true;
        } else if (*argument == "--oldest-client") {
            options.OldestClient = engine::ReadVersion(value());
            if (!options.OldestClient) throw std::invalid_argument(Usage);
        } else if (*argument == "--token-lifetime") {
            options.TokenLifetime = NumberFrom(value(), 0, 1'000'000'000);
        } else if (*argument == "--support") {
            options.Support.push_back(NumberFrom(value(), 1, std::numeric_limits<std::int32_t>::max()));
        } else if (*argument == "--fail") {
            ReadPair(value(), options.Fail, 200, 599);
        } else if (*argument == "--lose") {
            ReadPair(value(), options.Lose, 0, 1'000'000);
        } else if (*argument == "--prices") {
            options.Prices = value();
        } else if (*argument == "--allow-after") {
            options.AllowAfter = NumberFrom(value(), 0, 1'000'000);
        } else if (*argument == "--guild-cooldown") {
            options.GuildCooldown = NumberFrom(value(), 0, 1'000'000);
        } else if (*argument == "--trial-rankings") {
            options.TrialRankings = true;
        } else if (*argument == "--trial-guilds") {
            options.TrialGuilds = true;
        } else if (*argument == "--most-lines") {
            options.MostLines = NumberFrom(value(), 1, 1'000'000);
        } else if (*argument == "--most-changes") {
            options.MostChanges = NumberFrom(value(), 1, 1'000'000);
        } else if (*argument == "--line-lifetime") {
            options.LineLifetime = NumberFrom(value(), 1, 1'000'000);
        } else if (*argument == "--pass-on") {
            options.PassOn = true;
        } else if (argument->starts_with('-') || !options.File.empty()) {
            throw std::invalid_argument(Usage);
        } else {
            options.File = *argument;
        }
    }
    if (options.File.empty()) throw std::invalid_argument(Usage);
    return options;
}

}  // namespace server
