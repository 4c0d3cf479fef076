#include "ui/widgets/ClickSparkleHelper.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "ui/effects/EffectService.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(ClickSparkleHelper);

void ClickSparkleHelper::Started() {
    GetService<InputService>().OnClick.Add(this, &ClickSparkleHelper::Sparkle);
}

void ClickSparkleHelper::Sparkle(Vector2 place) {
    if (!TakesPart() || GetService<InputService>().HasSlid()) return;
    auto& effects = GetService<EffectService>();
    effects.StartCanvasEffect("Effect_GoldExplode_BaseUi", {.StartPosition = effects.OnCanvas(place)});
}

}  // namespace game
