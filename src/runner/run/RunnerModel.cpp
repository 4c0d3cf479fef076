#include "runner/run/RunnerModel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "animals/dressing/AnimalModel.h"
#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/sound/AudioSource.h"
#include "runner/run/HoofDust.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(RunnerModel);

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr Color Hurt{1, 0.3f, 0.3f};
constexpr float GallopHeading = -35;  // degrees

}  // namespace

void RunnerModel::Show(const std::string& animal) {
    constexpr float Size = 3;  // of its picture's height, in world units
    const auto dressable = GetService<CustomizationService>().Find(animal);
    _model = Instantiate(dressable->Model, Object());
    _model->Object().SetLocalPosition({});
    _model->Object().SetLocalScale(Size);
    _model->SetHeading(GallopHeading);
}

void RunnerModel::SetRunning(bool running) { _running = running; }

void RunnerModel::Lean(float speed) {
    constexpr float Most = 20;  // degrees, to either side
    _goal = std::clamp(speed * 2.5f, -Most, Most);
}

void RunnerModel::Flinch(float seconds) {
    _blinks = seconds;
    FinishTweens(*this);
    Tween(*this).PunchScale({0.2f, -0.35f}, 0.3, 3, 0.5f);
    Tween(_model).Color(Hurt, 0.15).Color(Color::White(), 0.15);
    GetService<SoundService>().PlaySound("Effects", "Run_Hit");
}

void RunnerModel::EveryFrame() {
    constexpr float HopsASecond = 3, HopHeight = 0.42f;
    if (!_model) return;
    const float seconds = App::Clock().Delta();
    _time += seconds;
    _pace = _running ? std::min(1.0f, _pace + 5 * seconds) : _pace * std::exp(-2 * seconds);
    _lean = Lerp(_goal, _lean, std::exp(-12 * seconds));
    _model->SetHeading(GallopHeading + 2 * std::round(_lean / 2));  // each width costs a picture of its own

    const float before = std::floor(_stride);
    _stride += seconds * HopsASecond * _pace;
    if (_running && std::floor(_stride) != before) Hop();
    const float phase = Pi * (_stride - std::floor(_stride)), hop = std::sin(phase);
    const float joy = _cheers ? 0.9f * std::abs(std::sin(2 * Pi * _time)) : 0;
    _model->Object().SetLocalPosition({0, std::max(joy, HopHeight * hop * _pace)});
    _model->Object().SetLocalRotation(7 * std::cos(phase) * _pace);

    _blinks = std::max(0.0f, _blinks - seconds);
    _model->SetAlpha(_blinks > 0 ? 0.8f + 0.2f * std::cos(_blinks * 30) : 1);
}

void RunnerModel::Hop() {
    _hoofDust->Puff(Position() + Vector3{1.1f, 0, -0.3f});
    Need<AudioSource>().Play();
}

}  // namespace game
