#include "trials/Stroll.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Instantiate.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(Stroll);

namespace {

constexpr float Length = 120, LeftBehind = 12;  // of the way on which things stand
constexpr float FarthestAside = 3.2f;           // as far as the walker goes

}  // namespace

void Stroll::Started() {
    _bend = _camera->Perspective().Bend;
    auto& input = GetService<InputService>();
    input.OnDragStart.Add(this, [this](Vector2 finger) { _grip = Beside(finger); });
    input.OnDrag.Add(this, &Stroll::Lead);
    Plant(_trees, 2, 60, 8, 16);
    Plant(_flowers, 1.6f, 80, 5, 7.5f);
}

void Stroll::Plant(const std::vector<Template<SceneObject>>& kinds, float scale, int count, float nearest,
                   float farthest) {
    for (int i = 0; i < count; ++i) {
        SceneObject& plant = Instantiate(kinds.at(App::Random().Index(kinds.size())), Object());
        const float aside = App::Random().Between(nearest, farthest);
        plant.SetLocalPosition(
            {i % 2 ? aside : -aside, 0, Length * static_cast<float>(i) / static_cast<float>(count)});
        plant.SetLocalScale(plant.LocalScale() * scale);
    }
}

void Stroll::ManualUpdate() {
    constexpr float Pace = 12;  // units a second
    _gone += Pace * App::Clock().Delta();
    _camera->Object().SetPosition({0, 0, _gone});
    _walker->SetPosition({_walker->Position().x, 0, _gone});

    Perspective perspective = _camera->Perspective();
    perspective.Bend = _bend + 1.2f * std::sin(_gone / 60);
    _camera->SetPerspective(perspective);

    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        SceneObject& thing = Object().Child(i);
        const Vector3 place = thing.Position();
        if (place.z < _gone - LeftBehind) thing.SetPosition({place.x, place.y, place.z + Length});
    }
}

float Stroll::Beside(Vector2 finger) const { return _camera->ScreenToWorld(finger, _gone).x; }

void Stroll::Lead(Vector2 finger) {
    const float to = Beside(finger), aside = _walker->Position().x + to - std::exchange(_grip, to);
    _walker->SetPosition({std::clamp(aside, -FarthestAside, FarthestAside), 0, _gone});
}

}  // namespace game
