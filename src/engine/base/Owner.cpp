#include "engine/base/Owner.h"

#include <stdexcept>
#include <string>

namespace engine {

void ThrowEmptyReference(std::string_view type) {
    throw std::logic_error("Nothing is there: the reference to " + std::string(type) + " is empty");
}

}  // namespace engine
