#include "shop/store/ProductTemplate.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ProductTemplate);

}  // namespace game
