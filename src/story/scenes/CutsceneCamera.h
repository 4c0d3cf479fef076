#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// While its object is active, the park is seen from there: it leads the park's own camera, which stays where
/// it has been led. Timelines move it like anything else; scaled up it sees more.
class CutsceneCamera : public Component {
 public:
    void Activated() override;
    void EveryFrame() override;

 private:
    float _zoom = 25;  // see `BeautifyCamera`
    BOOST_DESCRIBE_CLASS(CutsceneCamera, (Component), (), (), (_zoom))

    double _since = 0;
    Vector3 _from;
    float _zoomFrom = 0;
    bool _isThere = false;  // from the start
};

}  // namespace game
