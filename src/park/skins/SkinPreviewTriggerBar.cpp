#include "park/skins/SkinPreviewTriggerBar.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Slider.h"
#include "park/skins/SkinTrigger.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(SkinPreviewTriggerBar);

void SkinPreviewTriggerBar::UpdatePosition() {
    if (!Target()) return Remove();
    if (Data().SkinObject) _slider->SetValue(Data().SkinObject->FillPercentage());
    constexpr float AboveFinger = 200, FarthestAside = 310, Highest = 850;  // so that all of it is seen
    const Vector2 place = GetService<InputService>().MousePosition() - ScreenSize / 2;
    Object().SetLocalPosition({std::clamp(place.x, -FarthestAside, FarthestAside),
                               std::min(place.y + AboveFinger, Highest), 0});
}

}  // namespace game
