#include "core/rating/AppRatingService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AppRatingService);

}  // namespace game
