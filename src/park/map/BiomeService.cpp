#include "park/map/BiomeService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BiomeService);

void BiomeService::SetIsLoading(bool is) {
    _journey = is ? ScreenClaim(this, {.HoldsPopups = true}) : ScreenClaim();
}

}  // namespace game
