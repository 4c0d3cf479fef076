/*
 * Passes what a component asks for on to the world of its object. Without a world, as in a prefab,
 * switching only sets the flag, stopping does nothing and destroying throws.
 */
#include "engine/scene/Component.h"

#include <stdexcept>

#include "engine/routine/Routines.h"
#include "engine/scene/World.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    if (_object && _object->World()) _object->World()->SyncPart(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!_object->ActiveInHierarchy()) {
        throw std::logic_error("An inactive object runs no routines: " + _object->Name());
    }
    return _object->World()->AllRoutines().Start(*this, std::move(routine));
}

void Component::StopRoutines() {
    if (_object->World()) _object->World()->AllRoutines().StopAll(*this);
}

void Component::Destroy() {
    if (!_object->World()) throw std::logic_error("Part of a prefab cannot be destroyed: " + _object->Name());
    // The flag stays set, so a second call does not queue the component again.
    if (!std::exchange(_destroying, true)) _object->World()->_componentsToDestroy.emplace_back(this);
}

}  // namespace engine
