#pragma once

#include <atomic>
#include <thread>
#include <vector>

namespace engine::art {

/// Does the work for each of so many things. None needs another, so each core takes the next one that nobody
/// has taken.
template <class Work>
void OnAllCores(std::size_t count, const Work& work) {
    std::atomic<std::size_t> next = 0;
    auto takeOn = [&] {
        for (std::size_t i; (i = next++) < count;) work(i);
    };
    std::vector<std::jthread> others;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) others.emplace_back(takeOn);
    takeOn();
}

}  // namespace engine::art
