#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// While it takes part, the screen is blurred behind the canvases from a sorting order on, as behind a popup.
/// One at a time.
class ScreenBlur : public Component {
 public:
    float Weight() const { return _weight; }
    /// 0 is sharp, 1 fully blurred.
    void SetWeight(float weight);

    void Activated() override;
    void Deactivated() override;

 private:
    float _weight = 1;
    int _sharpFrom = 100;
    BOOST_DESCRIBE_CLASS(ScreenBlur, (Component), (), (), (_weight, _sharpFrom))
};

}  // namespace engine
