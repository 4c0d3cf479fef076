#include "park/care/SweepMarker.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SweepMarker);

void SweepMarker::Sweep() {
    Remove();
    Data().OnSwept();
}

}  // namespace game
