#include "ui/widgets/BlurHelper.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BlurHelper);

void BlurHelper::StartBlur() {
    if (!_screenBlur->Object().Active()) _screenBlur->SetWeight(_blurOffValue);
    _screenBlur->SetActive(true);
    FadeTo(_blurOnValue);
}

void BlurHelper::FadeTo(float weight) {
    _fade.Stop();
    _fade = Tween(_screenBlur).Alpha(weight, 0.5, Ease::Linear);
    if (weight <= 0) _fade.OnComplete({this, [this] { _screenBlur->SetActive(false); }});
}

}  // namespace game
