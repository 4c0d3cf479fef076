#include "events/core/EventCount.h"

#include <stdexcept>

namespace game {

void EventCount::CheckContent() const {
    if (!starts_with(Prefix))
        throw std::runtime_error("\"" + *this + "\": what an event counts for itself begins with \"" +
                                 Prefix + "\"");
}

}  // namespace game
