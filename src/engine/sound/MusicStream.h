#pragma once

#include <filesystem>
#include <future>
#include <vector>

#include "engine/sound/Performance.h"

namespace engine {

/// Music while it is heard. Whole, two minutes would take 25 MB, and several times that while they are made.
/// So a thread of its own always plays the next two seconds, which takes it a few milliseconds. Each voice of
/// the mixer has its own stream.
class MusicStream {
 public:
    /// Begins at that frame.
    MusicStream(Score score, std::filesystem::path instruments, std::size_t from);

    /// The next `Limiter::Delay` frames; none while they are being played.
    const Stereo* Next();

 private:
    using Stretch = std::vector<Stereo>;
    void PlayAhead();

    const float _gain;
    Performance _performance;
    Stretch _heard;
    std::size_t _at = 0;         // in it
    std::future<Stretch> _next;  // destroyed first, since the thread uses the performance
};

}  // namespace engine
