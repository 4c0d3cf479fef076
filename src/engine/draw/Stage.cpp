#include "engine/draw/Stage.h"

#include <algorithm>
#include <tuple>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"

namespace engine {

Camera* Stage::InterfaceCamera() const {
    for (Camera* camera : _cameras) {
        if (camera->Shows() == Camera::Subject::Interface) return camera;
    }
    return nullptr;
}

Camera* Stage::CameraOf(const SceneObject& object) const {
    const Canvas* canvas = object.GetInParents<Canvas>();
    if (canvas && !canvas->InWorld()) return InterfaceCamera();
    Camera* top = nullptr;
    for (Camera* camera : _cameras) {
        if (camera->Shows() != Camera::Subject::World || !camera->ShowsLayer(object.Layer)) continue;
        if (!top || camera->Depth() > top->Depth()) top = camera;
    }
    return top;
}

std::optional<Vector2> Stage::PlaceOnScreen(const SceneObject& object) const {
    const Camera* camera = CameraOf(object);
    if (!camera) return {};
    Vector3 middle = object.Area() ? object.Area()->WorldCenter() : object.Position();
    const Canvas* canvas = object.GetInParents<Canvas>();
    return canvas ? canvas->ToScreen(*camera, middle) : camera->WorldToScreen(middle).xy();
}

void Stage::PlaceCanvases() {
    Camera* camera = InterfaceCamera();
    if (!camera || _changes == _world.Changes()) return;
    for (Canvas* canvas : _activeCanvases) canvas->FillView(*camera);
}

bool Stage::IsOutdated() {
    return _changes != _world.Changes() || _size != _painter.Size() || _letters != _painter.LettersVersion();
}

bool Stage::DrawChanges() {
    if (!IsOutdated() && !_melts) return false;
    Draw();
    return true;
}

void Stage::Draw() {
    if (IsOutdated()) Collect();
    Paint();
    if (_melts) {
        const double left = (_meltEnd - App::Clock().RealSeconds()) / _meltSeconds;
        _painter.DrawPicture(static_cast<float>(left));
        _melts = left > 0;
    }
    _painter.Present();
}

void Stage::Melt(double seconds) {
    if (_quads.empty()) return;  // nothing has been seen yet
    if (IsOutdated()) Collect();
    Paint();
    _painter.TakePicture();
    _meltSeconds = seconds;
    _meltEnd = App::Clock().RealSeconds() + seconds;
    _melts = true;
}

void Stage::Paint() {
    std::span<const Quad> all(_quads);
    _painter.Clear(Color::Black());
    if (_blur.Weight <= 0) {
        _blurTaken = false;
        return _painter.Draw(all, _clips);
    }
    if (!_blurTaken || _blur.Weight < 1) _painter.Draw(all.first(_sharpQuads), _clips);
    if (!std::exchange(_blurTaken, true)) _painter.TakeBlurred();
    _painter.DrawBlurred(_blur.Weight);
    _painter.Draw(all.subspan(_sharpQuads), _clips);
}

void Stage::Collect() {
    PlaceCanvases();
    _changes = _world.Changes();
    if (_size != _painter.Size()) _blurTaken = false;
    _size = _painter.Size();
    _letters = _painter.LettersVersion();
    _collected.clear();
    _clips.clear();
    _layers.clear();
    _blur = {};
    _clips.push_back(ScreenFit(_size).Pixels());  // a window of another shape has empty borders

    for (Camera* camera : _cameras) CollectCamera(*camera);
    std::stable_sort(_layers.begin(), _layers.end(), [](const Layer& a, const Layer& b) {
        return std::tuple(a.Subject, a.Camera, a.Order, -a.Distance) <
               std::tuple(b.Subject, b.Camera, b.Order, -b.Distance);
    });
    _quads.clear();
    _sharpQuads = 0;
    for (const Layer& layer : _layers) {
        bool sharp =
            layer.Subject == static_cast<int>(Camera::Subject::Interface) && layer.Order >= _blur.SharpFrom;
        _quads.insert(_quads.end(), _collected.begin() + layer.First,
                      _collected.begin() + layer.First + layer.Count);
        if (!sharp) _sharpQuads = _quads.size();
    }
}

void Stage::CollectCamera(const Camera& camera) {
    _canvases.clear();
    Drawing drawing(camera, _painter, _fonts, _collected, _clips);
    drawing.Current.Clip = 0;
    Walk(_world.Root(), drawing, camera, nullptr);
    // Canvases may hold further ones that are drawn on their own.
    for (std::size_t i = 0; i < _canvases.size(); ++i) {
        Waiting canvas = _canvases[i];
        DrawCanvas(canvas, drawing, camera);
    }
    _blur.Add(drawing.Screen);
}

void Stage::DrawCanvas(const Waiting& canvas, Drawing& drawing, const Camera& camera) {
    std::size_t first = _collected.size();
    drawing.Current = canvas.State;
    for (auto& component : canvas.Object->Components()) {
        if (component->TakesPart()) Guarded(*component, [&] { component->Draw(drawing); });
    }
    for (std::size_t i = 0; i < canvas.Object->ChildCount(); ++i) {
        Walk(canvas.Object->Child(i), drawing, camera, canvas.Canvas);
    }
    AddLayer(camera, canvas.Canvas->SortingOrder(), camera.DistanceOf(canvas.Object->Position()), first);
}

/// `within` is the canvas being drawn; the world's things have none, and are sorted one by one.
void Stage::Walk(const SceneObject& object, Drawing& drawing, const Camera& camera, const Canvas* within) {
    if (!object.ActiveInHierarchy()) return;
    Drawing::State before = drawing.Current;
    for (auto& component : object.Components()) {
        if (component->TakesPart()) component->ShapeDrawing(drawing);
    }
    const Canvas* canvas = drawing.Current.Within;
    bool onItsOwn = canvas && canvas != before.Within && (!within || canvas->OverridesSorting());
    if (onItsOwn) {
        bool seen = canvas->InWorld() == (camera.Shows() == Camera::Subject::World);
        if (within || seen) _canvases.push_back({&object, canvas, drawing.Current});
        drawing.Current = before;
        return;
    }

    bool inWorldView = camera.Shows() == Camera::Subject::World && camera.ShowsLayer(object.Layer);
    for (auto& component : object.Components()) {
        if (!component->TakesPart() || !(within || inWorldView)) continue;
        std::size_t first = _collected.size();
        drawing.Order = 0;
        Guarded(*component, [&] { component->Draw(drawing); });
        if (!within) AddLayer(camera, drawing.Order, camera.DistanceOf(object.Position()), first);
    }
    for (std::size_t i = 0; i < object.ChildCount(); ++i) Walk(object.Child(i), drawing, camera, within);
    drawing.Current = before;
}

void Stage::AddLayer(const Camera& camera, int order, float distance, std::size_t first) {
    std::size_t count = _collected.size() - first;
    if (count == 0) return;
    _layers.push_back({static_cast<int>(camera.Shows()), camera.Depth(), order, distance, first, count});
}

}  // namespace engine
