#include "core/notifications/NotificationService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(NotificationService);

}  // namespace game
