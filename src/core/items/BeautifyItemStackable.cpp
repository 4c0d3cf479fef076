#include "core/items/BeautifyItemStackable.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyItemStackable);

}  // namespace game
