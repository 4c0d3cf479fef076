#include <benchmark/benchmark.h>

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/draw/Stage.h"
#include "engine/web/Web.h"
#include "guilds/GuildService.h"
#include "guilds/windows/PopupGuild.h"
#include "RunningGame.h"
#include "support/Server.h"

using namespace game;

namespace {

/// A player in a guild with as much talk and history as the server keeps.
struct TalkingGuild {
    Server Server;
    RunningGame Running{"Guilds", {36, 78}, Server.Uri()};
    GuildService& Guilds = GetService<GuildService>();

    TalkingGuild() {
        Until([] { return GetService<NetworkService>().UserData().has_value(); });
        Guilds.CreateGuild({"SOUP", "The Long Table", "", "Soup for forty"});
        Guilds.GetCurrentUsersGuild();
        Until([&] { return Guilds.GuildChat() && Guilds.GuildHistory(); });
        for (int i = 0; i < 200; ++i) Hear();
        for (int i = 0; i < 100; ++i) {
            auto entry = MakeShared<HistoryEntry>(*Guilds.GuildHistory()->front());
            entry->At = entry->At + TimeSpan::FromMinutes(20 * i);
            Guilds.GuildHistory()->push_back(entry);
        }
    }

    template <class Condition>
    void Until(const Condition& condition) {
        while (!condition()) {
            App::Web().EveryFrame(0.01);
            Running.Frame();
        }
    }
    /// One more message, written by others and by the player in turn.
    void Hear() {
        const auto number = static_cast<std::int32_t>(Guilds.GuildChat()->size());
        const auto& own = *GetService<NetworkService>().UserData();
        std::string text = "Spoon " + std::to_string(number) + " is on the table, next to the bread.";
        if (number % 3 == 0) text += " Who brings the soup, and who brings the forty others? 🍲";
        Guilds.GuildChat()->push_back(
            MakeShared<ChatMessage>(number, own.UserId + number % 2, 1, false,
                                    Running.Now + TimeSpan::FromMinutes(10 * number), text, own));
        Guilds.OnGuildMessagesUpdated.Raise(Guilds.GuildChat());
    }
    PopupGuild& Open(std::int32_t tab) {
        auto& window =
            GetService<PopupService>().OpenPopup<PopupGuild>({.TabToOpen = tab}, PopupLayer::Guild);
        for (int i = 0; i < 30; ++i) Running.Frame();
        return window;
    }
    void Show() {
        Running.Frame();
        App::Stage().Draw();
    }
};

/// From the tap on its tab to the first picture, a chat of 300 lines may take 50 ms; the ratio stays below 1.
void OpeningALongChat(benchmark::State& state) {
    TalkingGuild guild;
    double seconds = 0;
    for (auto _ : state) {
        auto& window = guild.Open(PopupGuild::Overview);
        const auto start = Time::now();
        window.UpdateTabs(PopupGuild::Chat);
        guild.Show();
        seconds += SecondsSince(start);
        window.CloseAtOnce();
        guild.Running.Frame();
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 50e-3;
}
BENCHMARK(OpeningALongChat);

/// One more line in that chat may take 3 ms until it is seen.
void OneMoreLine(benchmark::State& state) {
    TalkingGuild guild;
    guild.Open(PopupGuild::Chat);
    const auto start = Time::now();
    for (auto _ : state) {
        guild.Hear();
        guild.Show();
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 3e-3;
}
BENCHMARK(OneMoreLine)->Iterations(50);

}  // namespace
