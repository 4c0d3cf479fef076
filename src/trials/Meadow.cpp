#include "trials/Meadow.h"

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(Meadow);

namespace {

constexpr float Nearest = 5, Farthest = 17, Edge = 12;
constexpr std::size_t MostFlowers = 40;

}  // namespace

void Meadow::Started() {
    _size = _camera->OrthographicSize();
    GetService<InputService>().OnZoom.Add(this, &Meadow::Zoom);
}

void Meadow::Zoom(float fingersApart) {
    _size = std::clamp(_size * std::exp(-fingersApart / 700), Nearest, Farthest);
}

void Meadow::ManualUpdate() {
    const float seconds = App::Clock().Delta();
    _camera->SetOrthographicSize(Lerp(_size, _camera->OrthographicSize(), std::exp(-18 * seconds)));
    Vector3 place = _camera->Position() + _glide * seconds;
    _glide = _glide * std::exp(-5 * seconds);
    _camera->Object().SetPosition(
        {std::clamp(place.x, -Edge, Edge), place.y, std::clamp(place.z, -Edge, Edge)});
}

void Meadow::Click() {
    const Vector3 place = _camera->ScreenToGround(GetService<InputService>().MousePosition());
    SceneObject& flower = Instantiate(_flowers.at(App::Random().Index(_flowers.size())), *Object().Parent());
    const float size = flower.LocalScale().x;
    flower.SetPosition(place);
    flower.SetLocalScale(0);
    Tween(flower).Scale(size, 0.4, Ease::OutBack);
    _grown.emplace_back(flower);
    if (_grown.size() <= MostFlowers) return;
    _grown.front()->Destroy();
    _grown.erase(_grown.begin());
}

void Meadow::StartDrag() {
    _held = _camera->ScreenToGround(GetService<InputService>().MousePosition());
    _glide = {};
}

void Meadow::Drag() {
    const Vector3 way = _held - _camera->ScreenToGround(GetService<InputService>().MousePosition());
    _camera->Object().SetPosition(_camera->Position() + way);
    _glide = way / App::Clock().Delta();
}

void Meadow::EndDrag() {
    if (GetService<InputService>().Zooming()) _glide = {};
}

}  // namespace game
