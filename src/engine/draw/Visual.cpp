#include "engine/draw/Visual.h"

#include "engine/scene/World.h"

namespace engine {

void Visual::Changed() const {
    if (TakesPart()) Object().World()->Changed();
}

}  // namespace engine
