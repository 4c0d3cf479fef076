#include "park/care/SweepMarker.h"

#include <utility>

#include "engine/describe/Register.h"

namespace game {

REGISTER(SweepMarker);

void SweepMarker::Sweep() {
    if (std::exchange(_isSwept, true)) return;
    Remove();
    Data().OnSwept();
}

}  // namespace game
