#include "trials/SlowService.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

BOOST_DESCRIBE_ENUM(InitializePriority, PreInit, Init, PostInit)
REGISTER(SlowService);

Routine SlowService::Load() {
    co_await Seconds(_seconds);
    if (_fails) throw std::runtime_error("This one fails on purpose");
}

}  // namespace game
