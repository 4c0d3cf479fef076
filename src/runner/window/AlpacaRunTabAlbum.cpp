#include "runner/window/AlpacaRunTabAlbum.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AlpacaRunTabAlbum);

void AlpacaRunTabAlbum::Created() {}

}  // namespace game
