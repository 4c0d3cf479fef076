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
    if (!camera || camera->IsBehind(object.Position())) return {};
    Vector3 middle = object.Area() ? object.Area()->WorldCenter() : object.Position();
    const Canvas* canvas = object.GetInParents<Canvas>();
    return canvas ? canvas->ToScreen(*camera, middle) : camera->WorldToScreen(middle).xy();
}

void Stage::PlaceCanvases() {
    Camera* camera = InterfaceCamera();
    if (!camera || _changes == _world.Changes()) return;
    for (Canvas* canvas : _activeCanvases) canvas->FillView(*camera);
}

bool Stage::HasChanged() const {
    return _lost || _changes != _world.Changes() || _size != _painter.Size() ||
           _letters != _painter.LettersVersion();
}

bool Stage::DrawChanges() {
    if (!Compose() && !_melts) return Sharpen();
    _still = 0;
    Show();
    return true;
}

/// Draws the same once more when it can look better now that nothing moves.
bool Stage::Sharpen() {
    constexpr int Still = 6;  // frames; what moves in calm steps rests for two between them
    if (!_painter.IsRough() || ++_still < Still) return false;
    Show();
    return true;
}

void Stage::Draw() {
    Compose();
    Show();
}

void Stage::Show() {
    Paint();
    PaintMelting();
    PaintSurround();
    _painter.Present();
}

void Stage::Melt(double seconds) {
    if (_shown.Quads().empty()) return;  // nothing has been seen yet
    Compose();
    Paint();
    PaintMelting();  // it is still seen, and all of it when both begin in the same moment
    _painter.TakePicture();
    _meltSeconds = seconds;
    _meltEnd = App::Clock().RealSeconds() + seconds;
    _melts = true;
}

void Stage::PaintMelting() {
    if (!_melts) return;
    const double left = (_meltEnd - App::Clock().RealSeconds()) / _meltSeconds;
    _painter.DrawPicture(static_cast<float>(left));
    _melts = left > 0;
}

void Stage::Paint() {
    _painter.Clear(_ground);
    if (_blur.Weight <= 0 || _shown.BlurredQuads().empty()) {
        _blurTaken = false;
        return Paint(_shown.Quads());
    }
    if (!_blurTaken || _blur.Weight < 1) Paint(_shown.BlurredQuads());
    if (!std::exchange(_blurTaken, true)) {
        PaintSurround();  // or the black beside the screen would darken its edges
        _painter.TakeBlurred();
    }
    _painter.DrawBlurred(_blur.Weight);
    Paint(_shown.SharpQuads());
}

void Stage::Paint(std::span<const Quad> quads) { _painter.Draw(quads, _shown.Clips(), _shown.Corners()); }

/// Comes last, since a blur spreads over the whole window.
void Stage::PaintSurround() {
    if (!_surround) return;
    const Rect screen = ScreenFit(_size).Pixels();
    const Rect sides[] = {{0, 0, screen.x, _size.y},
                          {screen.Right(), 0, _size.x - screen.Right(), _size.y},
                          {0, 0, _size.x, screen.y},
                          {0, screen.Top(), _size.x, _size.y - screen.Top()}};
    for (const Rect& side : sides) {
        if (side.width < 1 || side.height < 1) continue;
        const Quad quad{.Picture = _surround.Get(),
                        .X = side.Center().x,
                        .Y = _size.y / 2,
                        .Width = side.width,
                        .Height = _size.y,
                        .Clip = 0};
        _painter.Draw({&quad, 1}, {&side, 1});
    }
}

/// Puts the picture together anew if anything may have changed, and says whether it looks different now.
bool Stage::Compose() {
    if (!HasChanged()) return false;
    PlaceCanvases();
    const bool resized = _size != _painter.Size();
    const bool mustShow = std::exchange(_lost, false) || resized || _letters != _painter.LettersVersion();
    if (resized) _blurTaken = false;
    _changes = _world.Changes();
    _size = _painter.Size();
    _letters = _painter.LettersVersion();
    std::swap(_shown, _before);
    _blurBefore = _blur;
    Collect();
    FollowBlur();
    return mustShow || LooksDifferent();
}

/// One that comes while the last still goes, such as the next popup's, may have something else behind it.
void Stage::FollowBlur() {
    if (_blur.Weight < _blurBefore.Weight) _blurGoes = true;
    if (_blur.Weight > _blurBefore.Weight && std::exchange(_blurGoes, false)) _blurTaken = false;
}

bool Stage::LooksDifferent() const {
    if (_blur.Weight != _blurBefore.Weight) return true;
    // What lies behind a full blur was taken once, and may move on.
    if (_blur.Weight >= 1 && _blurTaken && !_shown.BlurredQuads().empty())
        return !_shown.SharpLooksLike(_before);
    return _shown != _before;
}

void Stage::Collect() {
    _collected.clear();
    _clips.clear();
    _corners.clear();
    _layers.clear();
    _blur = {};
    _clips.push_back(ScreenFit(_size).Pixels());  // a window of another shape has empty borders

    for (Camera* camera : _cameras) CollectCamera(*camera);
    std::stable_sort(_layers.begin(), _layers.end(), [](const Layer& a, const Layer& b) {
        return std::tuple(a.Subject, a.Camera, a.IsBeforeHill, a.Order, -a.Distance) <
               std::tuple(b.Subject, b.Camera, b.IsBeforeHill, b.Order, -b.Distance);
    });
    _shown.Begin(_clips, _corners);
    for (const Layer& layer : _layers) {
        for (std::size_t i = 0; i < layer.Count; ++i) _shown.Add(_collected[layer.First + i]);
        bool sharp =
            layer.Subject == static_cast<int>(Camera::Subject::Interface) && layer.Order >= _blur.SharpFrom;
        if (!sharp) _shown.BlurSoFar();
    }
}

void Stage::CollectCamera(const Camera& camera) {
    _canvases.clear();
    Drawing drawing(camera, _painter, _fonts, _collected, _clips, _corners);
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
    AddLayer(camera, canvas.Canvas->SortingOrder(), canvas.Object->Position(), first);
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
        if (!within) AddLayer(camera, drawing.Order, object.Position(), first);
    }
    for (std::size_t i = 0; i < object.ChildCount(); ++i) Walk(object.Child(i), drawing, camera, within);
    drawing.Current = before;
}

void Stage::AddLayer(const Camera& camera, int order, Vector3 place, std::size_t first) {
    std::size_t count = _collected.size() - first;
    if (count == 0) return;
    _layers.push_back({static_cast<int>(camera.Shows()), camera.Depth(), !camera.IsBeyondHill(place), order,
                       camera.DistanceOf(place), first, count});
}

}  // namespace engine
