#include "events/core/AnnounceService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AnnounceService);

}  // namespace game
