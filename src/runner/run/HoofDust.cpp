#include "runner/run/HoofDust.h"

#include <algorithm>
#include <cmath>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"

namespace game {

REGISTER(HoofDust);

namespace {

constexpr float PuffSeconds = 0.45f;
constexpr float Steps = 3;  // in which it grows: each size costs a picture of its own

}  // namespace

void HoofDust::Created() { _ages.assign(Object().ChildCount(), PuffSeconds); }

void HoofDust::Puff(Vector3 place) {
    Object().Child(_next).SetPosition(place);
    _ages[_next] = 0;
    _next = (_next + 1) % _ages.size();
}

void HoofDust::EveryFrame() {
    for (std::size_t i = 0; i < _ages.size(); ++i) {
        SceneObject& puff = Object().Child(i);
        _ages[i] += App::Clock().Delta();
        const float share = std::min(1.0f, _ages[i] / PuffSeconds);
        puff.SetLocalScale(1 + std::round(share * Steps) / Steps);
        puff.Need<SpriteRenderer>().SetAlpha(0.8f * (1 - share));
    }
}

}  // namespace game
