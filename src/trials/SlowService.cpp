#include "trials/SlowService.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

BOOST_DESCRIBE_ENUM(InitializePriority, PreInit, Init, PostInit)
REGISTER(SlowService);

Routine SlowService::Load() {
    constexpr int Steps = 20;
    for (int step = 0; step <= Steps; ++step) {
        OnDownloadProgressUpdated.Raise(_megabytes * 1'000'000, _megabytes * 1'000'000 / Steps * step);
        co_await Seconds(_seconds / Steps);
    }
    if (_fails) throw std::runtime_error("This one fails on purpose");
}

}  // namespace game
