#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <unistd.h>

#include <ctime>

#include "RunningGame.h"
#include "server/Database.h"
#include "support/Client.h"
#include "support/Server.h"

namespace {

void GiveTokens(const std::filesystem::path& serverFile, int players) {
    server::Database database(serverFile);
    database.Run(
        "WITH RECURSIVE player(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM player WHERE number < ?)"
        " INSERT INTO bearerTokens (hash, account, expires)"
        " SELECT hex(randomblob(32)), 1000000 + number, ? + number FROM player",
        players, std::time(nullptr) + 3600);
}

/// The least that any lasting change costs: a few bytes that have reached the disk.
class LastingWrite {
 public:
    explicit LastingWrite(const std::filesystem::path& file)
        : _file(open(file.c_str(), O_CREAT | O_WRONLY | O_APPEND, 0600)) {}
    ~LastingWrite() { close(_file); }
    LastingWrite(const LastingWrite&) = delete;

    bool Write() {
        const char page[4096] = {};
        return write(_file, page, sizeof page) == sizeof page && fdatasync(_file) == 0;
    }

 private:
    int _file;
};

/// A new token, as each game needs one every hour. Others' tokens cost it nothing: `crowd`, the time among
/// 500,000 of them per time among none, stays below 2. `writes`, the same per lasting write, stays below 3.
void RefreshAToken(benchmark::State& state) {
    Server crowded, quiet;
    GiveTokens(crowded.File(), 500'000);
    Client amongMany{crowded.Uri()}, alone{quiet.Uri()};
    amongMany.Register("phone");
    alone.Register("phone");
    LastingWrite plain(quiet.File().parent_path() / "plain");
    double many = 0, none = 0, plainly = 0;
    auto add = [](double& sum, auto&& work) {
        auto start = Time::now();
        work();
        sum += SecondsSince(start);
    };
    for (auto _ : state) {
        add(many, [&] { amongMany.Refresh(); });
        add(none, [&] { alone.Refresh(); });
        add(plainly, [&] {
            if (!plain.Write()) state.SkipWithError("The disk is full");
        });
    }
    state.counters["crowd"] = many / none;
    state.counters["writes"] = none / plainly;
    state.counters["refreshes_per_s"] = static_cast<double>(state.iterations()) / many;
}
BENCHMARK(RefreshAToken)->MinWarmUpTime(0.1);

}  // namespace
