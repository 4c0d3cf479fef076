#include <benchmark/benchmark.h>

#include "core/net/push/WebSocketService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "guilds/GuildNews.h"
#include "guilds/GuildService.h"
#include "RunningGame.h"
#include "server/Database.h"
#include "support/Client.h"
#include "support/Server.h"

namespace {

/// One to ten members each, in eight languages.
void FillWithGuilds(const std::filesystem::path& serverFile, int count) {
    server::Database database(serverFile);
    server::Transaction all(database);
    database.Run(
        "WITH RECURSIVE guild(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM guild WHERE number < ?)"
        " INSERT INTO guilds (tag, name, description, language, open, members)"
        " SELECT printf('%05d', number), 'The Friends of Lantern ' || number, 'We merge slowly, and with "
        "tea.',"
        " substr('endefresitnlplsv', number % 8 * 2 + 1, 2), number % 2, number % 10 + 1 FROM guild",
        count);
    database.Run(
        "WITH RECURSIVE place(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM place WHERE number < 10)"
        " INSERT INTO guildMembers (account, guild, role)"
        " SELECT 1000000 + id * 10 + number, id, min(number - 1, 2) FROM guilds JOIN place ON number <= "
        "members");
    all.Commit();
}

/// What a player waits for a page of 10,000 guilds, which may be 5 ms; the ratio stays below 1.
void FindAPageOfGuilds(benchmark::State& state, const std::string& search) {
    Server server;
    FillWithGuilds(server.File(), 10'000);
    Client player{server.Uri()};
    player.Register("phone");
    auto start = Time::now();
    for (auto _ : state) {
        if (player.AskJson("GET", "/guilds/search?lang=de&" + search).at("items").as_array().size() != 20)
            state.SkipWithError("The page is not full");
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 5e-3;
}
BENCHMARK_CAPTURE(FindAPageOfGuilds, First, "page=1&query=")->MinWarmUpTime(0.1);
BENCHMARK_CAPTURE(FindAPageOfGuilds, Later, "page=50&query=")->MinWarmUpTime(0.1);
BENCHMARK_CAPTURE(FindAPageOfGuilds, ByName, "page=2&query=lantern%2077")->MinWarmUpTime(0.1);

/// A player who has founded a guild, and does nothing else.
struct AMember {
    Server Server;
    RunningGame Game{"Practised", {36, 78}, Server.Uri()};
    double SecondsBefore = 0;  // of a frame, without a guild

    AMember() {
        auto& guilds = game::GetService<game::GuildService>();
        game::GetService<game::StatisticService>().IncreaseStatistic("OpenTarrowin", 4);
        Game.Settle();
        SecondsBefore = Game.SecondsOfFrames(Frames);
        guilds.OnCreateGuild.Add(&guilds, &game::GuildService::GetCurrentUsersGuild);
        guilds.CreateGuild({"ABC", "Alpacas", "", "We merge"});
        while (!guilds.GuildChat()) Game.Frame();
        Game.Settle();
    }
    static constexpr int Frames = 3000;
};

/// What frames take with a guild, beside those without: nothing more.
void AGuildAtRest(benchmark::State& state) {
    AMember member;
    double seconds = 0;
    for (auto _ : state) seconds = member.Game.SecondsOfFrames(AMember::Frames);
    state.counters["of_without"] = seconds / member.SecondsBefore;
}
BENCHMARK(AGuildAtRest)->Iterations(1);

/// From the text on the open line to its place in the chat, which may take 0.1 ms; the ratio stays below 1.
void AMessageThatNobodySees(benchmark::State& state) {
    AMember member;
    game::PacketRegistry packets;
    for (auto& [number, type] : game::GuildPacketRegistry()) packets.RegisterPacket(number, type);
    int count = 0;
    const auto start = Time::now();
    for (auto _ : state) {
        const auto packet = packets.ParsePacket("200-~#{\"MessageId\":" + std::to_string(++count) +
                                                ",\"SenderId\":1,\"ChannelId\":1,\"Text\":\"Hello!\"}");
        game::GetService<game::WebSocketService>().OnReceivePacket.Raise(packet->Packet);
    }
    state.counters["of_time_limit"] = SecondsSince(start) / count / 1e-4;
    if (game::GetService<game::GuildService>().GuildChat()->back()->MessageId != count)
        state.SkipWithError("A message is missing");
}
BENCHMARK(AMessageThatNobodySees)->Iterations(300);

}  // namespace
