#include "merge/locked/CelebrateFreed.h"

#include "core/services/GetService.h"
#include "merge/board/MergeGridService.h"
#include "ui/effects/EffectService.h"
#include "ui/sound/SoundService.h"

namespace game {

void CelebrateFreed(const BaseMergeObject& object) {
    if (!GetService<MergeGridService>().MergeGridActive()) return;
    const Vector3 place = MergeGridService::GetCellWorldPosition(*object.GridPosition()) + Vector3{0, 0.1f};
    GetService<EffectService>().StartWorldEffect("FireworkEffect", {.StartPosition = place, .Duration = 0.6});
    GetService<SoundService>().PlaySound("Effects", "Item_Freed");
}

}  // namespace game
