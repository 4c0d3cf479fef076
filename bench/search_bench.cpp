#include <benchmark/benchmark.h>

#include "RunningGame.h"
#include "server/Database.h"
#include "support/Client.h"
#include "support/Server.h"

namespace {

/// Most have kept the name that the game gave them. Who draws another one's support number stays away.
void FillWithPlayers(const std::filesystem::path& serverFile, int count) {
    server::Database database(serverFile);
    server::Transaction all(database);
    database.Run(
        "WITH RECURSIVE player(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM player WHERE number < ?)"
        " INSERT OR IGNORE INTO accounts (device, supportId, lastActive)"
        " SELECT 'phone', hex(randomblob(5)), 0 FROM player",
        count);
    database.Run(
        "INSERT INTO profiles (account, name, level, country)"
        " SELECT id, iif(id % 10, 'Keeper#', 'Luna ') || supportId, 5, 'en' FROM accounts");
    all.Commit();
}

/// What a player waits for others of that name, among 100,000, beside what it takes to read all names: below
/// 0.3 for what few have in their names, and below 2 for what many have.
void FindPlayers(benchmark::State& state, const std::string& text) {
    Server server;
    FillWithPlayers(server.File(), 100'000);
    Client player{server.Uri()};
    player.Register("tablet");
    server::Database database(server.File());
    double searching = 0, reading = 0;
    for (auto _ : state) {
        auto start = Time::now();
        if (player.Ask("GET", "/identity/search?page=1&query=" + text).Status != 200)
            state.SkipWithError("No answer");
        searching += SecondsSince(start);

        start = Time::now();
        server::Query(database, "SELECT count(*) FROM profiles WHERE instr(lower(name), lower(?)) > 0", text)
            .Next();
        reading += SecondsSince(start);
    }
    state.counters["of_reading_all"] = searching / reading;
    state.counters["ms"] = searching * 1000 / static_cast<double>(state.iterations());
}
BENCHMARK_CAPTURE(FindPlayers, ByName, "una%20a9f")->MinWarmUpTime(0.1);
BENCHMARK_CAPTURE(FindPlayers, ByTwoLetters, "%20a")->MinWarmUpTime(0.1);
BENCHMARK_CAPTURE(FindPlayers, ByACommonName, "keeper")->MinWarmUpTime(0.1);

}  // namespace
