/*
 * Ties a canvas to the camera: it sizes and places the outermost canvas to fill the view, and
 * converts between its points and the screen. Below other canvases, Root supplies the place by
 * which the whole stack is projected, so that it stays flat and of one scale.
 */
#include "engine/draw/Canvas.h"

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER(Canvas);

void Canvas::SetSortingOrder(int order) {
    _sortingOrder = order;
    if (Object().World()) Object().World()->Changed();
}

void Canvas::SetOverrideSorting(bool overrides) {
    _overrideSorting = overrides;
    if (Object().World()) Object().World()->Changed();
}

void Canvas::Created() {
    if (!Object().Area()) Object().Add<Area>();
    // Below another canvas, or in the world, the area keeps the size it has.
    if (IsOutermost() && !_inWorld) Object().Area()->SetSize(ScreenSize);
}

void Canvas::Activated() {
    App::Stage().Add(*this);
    // There may be no interface camera yet; then the canvas is added without being placed.
    if (const Camera* camera = App::Stage().InterfaceCamera()) FillView(*camera);
}
void Canvas::Deactivated() { App::Stage().Remove(*this); }

bool Canvas::IsOutermost() const {
    SceneObject* parent = Object().Parent();
    // The search starts at the parent, so that this canvas does not count as its own outer one.
    return !parent || !parent->GetInParents<Canvas>();
}

/// The place of the outermost canvas, which the camera sees like any other thing.
Vector3 Canvas::Root() const {
    const Canvas* canvas = this;
    while (SceneObject* parent = canvas->Object().Parent()) {
        const Canvas* outer = parent->GetInParents<Canvas>();
        if (!outer) break;
        canvas = outer;
    }
    return canvas->Position();
}

Vector2 Canvas::ToScreen(const Camera& camera, Vector3 point) const {
    if (camera.LooksAlong() == Camera::Direction::Board) return camera.WorldToScreen(point).xy();
    Vector3 root = Root();
    // Just the root goes through the camera; the rest is added flat, at the root's scale.
    // Projecting each point by itself would slant the canvas in the park. FromScreen does the same
    // steps backwards and has to change along with this.
    return camera.WorldToScreen(root).xy() + (point - root).xy() / camera.UnitsPerScreenUnit(root);
}

Vector3 Canvas::FromScreen(const Camera& camera, Vector2 screen) const {
    if (camera.LooksAlong() == Camera::Direction::Board) return camera.ScreenToWorld(screen);
    Vector3 root = Root();
    return root + Vector3((screen - camera.WorldToScreen(root).xy()) * camera.UnitsPerScreenUnit(root));
}

float Canvas::UnitsPerScreenUnit(const Camera& camera) const {
    return camera.LooksAlong() == Camera::Direction::Ahead ? camera.UnitsPerScreenUnit(Root())
                                                           : camera.UnitsPerScreenUnit();
}

void Canvas::FillView(const Camera& camera) {
    if (_inWorld || !IsOutermost()) return;
    Object().SetPosition(Vector3(camera.Position().xy(), 0));
    // Scaled so that canvas units become screen units: with a camera size of 5, the height of 2340
    // spans 10 world units.
    Object().SetLocalScale(camera.UnitsPerScreenUnit());
}

void Canvas::ShapeDrawing(Drawing& drawing) const { drawing.Current.Within = this; }

}  // namespace engine
