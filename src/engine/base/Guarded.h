#pragma once

#include "engine/base/ClassName.h"
#include "engine/base/Log.h"

namespace engine {

/// Calls something of the object. An exception is logged with the name of its class and ends that call only.
template <class Object, class Call>
void Guarded(const Object& object, const Call& call) {
    try {
        call();
    } catch (...) {
        LogCurrentException(ClassName(object));
    }
}

}  // namespace engine
