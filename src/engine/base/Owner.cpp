#include "engine/base/Owner.h"

#include <stdexcept>
#include <string>

#include "engine/base/Log.h"
#include "engine/base/Signal.h"

namespace engine {

void ThrowEmptyReference(std::string_view type) {
    throw std::logic_error("Nothing is there: the reference to " + std::string(type) + " is empty");
}

void LogCurrentException(std::string_view where) {
    try {
        throw;
    } catch (const std::exception& e) {
        Log::Error("[", where, "] ", e.what());
    } catch (...) {
        Log::Error("[", where, "] an exception that says nothing of itself");
    }
}

}  // namespace engine
