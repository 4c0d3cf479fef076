#include "core/app/ServerNotices.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ServerNotices);

void ServerNotices::AllRegistered() {}

}  // namespace game
