#include "trials/StartsEffect.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteSpelling.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Button.h"
#include "trials/Till.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(StartsEffect);

void StartsEffect::Created() { Need<Button>().OnClicked.Add(this, &StartsEffect::Start); }

void StartsEffect::Start() {
    auto& effects = GetService<EffectService>();
    const Vector2 place = App::Stage().PlaceOnScreen(*_at).value() + Vector2{0, 60};
    if (_till) return _till->Receive(_icons, place, _effect, _icon);
    if (!_text.empty()) {
        effects.StartCanvasEffect<SimpleTextEffect>(
            _effect, {.Text = _text, .StartPosition = effects.OnCanvas(place)});
    } else if (_inWorld) {
        effects.StartWorldEffect(_effect,
                                 {.StartPosition = _at->Position() + Vector3(0, 0.6f), .Duration = 1.5});
    } else {
        effects.StartCanvasEffect(_effect, {.StartPosition = effects.OnCanvas(place)});
    }
}

}  // namespace game
