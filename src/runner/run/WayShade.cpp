#include "runner/run/WayShade.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/FogScript.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(WayShade);

void WayShade::ShapeDrawing(Drawing& drawing) const {
    const AlpacaRunHelper* run = AlpacaRunHelper::Instance.Get();
    if (!run) return;
    const float ahead = Position().z - run->Player().Position().z;
    float seen = std::max(_inFog, run->Fog().Clear(ahead, IsBesideWay));
    if (_fades) seen *= std::clamp((ahead - 0.5f) / 2.5f, 0.0f, 1.0f);
    if (!IsBesideWay && !_stays) seen *= std::clamp(1 - run->SinceEnd() / 0.4f, 0.0f, 1.0f);
    drawing.Current.Alpha *= seen;
}

}  // namespace game
