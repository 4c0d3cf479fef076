#include <benchmark/benchmark.h>

#include <ctime>
#include <fstream>
#include <thread>

#include "engine/content/Content.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Limiter.h"
#include "RunningGame.h"

using namespace engine;

namespace {

/// Of what the program holds in memory: "VmRSS:" now, "VmHWM:" at most since `ForgetPeak`.
double Megabytes(std::string_view what) {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with(what)) return std::stod(line.substr(what.size())) / 1024;
    }
    return 0;
}
void ForgetPeak() { std::ofstream("/proc/self/clear_refs") << 5; }

/// The game's music from nothing, for half a minute. It plays all the time, so the limits are half a percent
/// of a core, and 20 MB at any moment; both ratios stay below 1.
void Music(benchmark::State& state) {
    constexpr int Seconds = 30;
    const RunningGame game;
    const auto music = App::Content().Get<AudioClip>("Music_Loop_2");
    double megabytes = 0, processor = 0;
    for (auto _ : state) {
        const double before = Megabytes("VmRSS:");
        ForgetPeak();
        const std::clock_t start = std::clock();
        const auto stream = music->Stream(0);
        for (int heard = 0; heard < Seconds * Sound::Rate; heard += Limiter::Delay) {
            while (!stream->Next()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        processor += static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
        megabytes = std::max(megabytes, Megabytes("VmHWM:") - before);
    }
    state.counters["of_time_limit"] = processor / static_cast<double>(state.iterations()) / Seconds / 0.005;
    state.counters["of_memory_limit"] = megabytes / 20;
}
BENCHMARK(Music)->Unit(benchmark::kMillisecond);

}  // namespace
