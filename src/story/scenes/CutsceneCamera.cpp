#include "story/scenes/CutsceneCamera.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/motion/Ease.h"
#include "park/camera/BeautifyCamera.h"

namespace game {

REGISTER(CutsceneCamera);

void CutsceneCamera::Activated() { _since = 0; }

void CutsceneCamera::EveryFrame() {
    BeautifyCamera& camera = *BeautifyCamera::Instance;
    const double now = App::Clock().GameSeconds();
    if (_since == 0) {
        _since = now;
        _from = camera.LooksAt();
        _zoomFrom = camera.Zoom();
        _isThere = (_from - Position()).Length() < 0.5f;
    }
    constexpr double Seconds = 0.8;  // until it has come from where the player looked
    const float share =
        _isThere ? 1 : Eased(Ease::InOutSine, static_cast<float>(std::min((now - _since) / Seconds, 1.0)));
    camera.SetZoom(Lerp(_zoomFrom, _zoom * Object().LocalScale().x, share));
    camera.MoveTo(Lerp(_from, Position(), share), true, 0, 1, false);
}

}  // namespace game
