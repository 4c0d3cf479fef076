#include "park/displays/BeautifyTextEffect.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(BeautifyTextEffect);

void BeautifyTextEffect::StartEffect(const BeautifyTextEffectData& data) {
    BaseEffect::StartEffect({data.StartPosition, data.Duration, data.OnEffectFinished});
    _text->SetText(data.Text);
    _image->SetActive(static_cast<bool>(data.IconSprite));
    _image->SetSprite(data.IconSprite);

    constexpr float Rise = 150;  // canvas units
    const double quarter = data.Duration / 4;
    Tween(*this).LocalMove(Object().LocalPosition() + Vector3(0, Rise), data.Duration);
    Object().SetLocalScale(0);
    Tween(*this).Scale(1, quarter).Wait(2 * quarter).Scale(0, quarter);
}

}  // namespace game
