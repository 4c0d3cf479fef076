#include "engine/ui/Interface.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"

namespace engine {
namespace {

/// How far a finger may slip before a tap becomes a drag, in canvas units.
constexpr float Slip = 24;

/// Later things lie over earlier ones, and children over their parents.
void CollectBelow(const SceneObject& object, const Canvas& canvas, Vector3 point, TouchReach reach,
                  std::vector<Interface::Hit>& hits) {
    if (!object.ActiveInHierarchy()) return;
    // What is about to grow from nothing would lie under every finger.
    if (object.LocalScale().x == 0 || object.LocalScale().y == 0) return;
    for (auto& component : object.Components()) {
        if (component->TakesPart()) component->ShapeTouch(reach, point);
    }
    if (!reach.Open) return;
    for (std::size_t i = object.ChildCount(); i-- > 0;) {
        SceneObject& child = object.Child(i);
        auto* inner = child.Get<Canvas>();
        if (!inner || !inner->StandsAlone()) CollectBelow(child, canvas, point, reach, hits);
    }
    for (auto& component : object.Components()) {
        bool covers = false;
        if (component->TakesPart()) Guarded(*component, [&] { covers = component->Covers(point); });
        if (!covers) continue;
        hits.push_back({&component->Object(), &canvas, reach.Interactable});
        break;
    }
}

/// What the objects above a canvas say of touches.
TouchReach ReachOf(const SceneObject& object, Vector3 point) {
    TouchReach reach;
    for (SceneObject* above = object.Parent(); above; above = above->Parent()) {
        for (auto& component : above->Components()) {
            if (component->TakesPart()) component->ShapeTouch(reach, point);
        }
    }
    return reach;
}

/// Tells it, if it is still there.
template <class Target, class... Args>
void Tell(const Ref<Target>& target, void (Target::*what)(Args...),
          const std::type_identity_t<Args>&... args) {
    if (target) Guarded(*target, [&] { ((*target).*what)(args...); });
}

const Life& LifeOf(const IPressable& pressable) { return dynamic_cast<const Owner&>(pressable).LifeOf(); }

}  // namespace

void Interface::Collect(const Canvas& canvas, Vector2 screen, std::vector<Hit>& hits) const {
    const Camera* camera = _stage.CameraOf(canvas.Object());
    if (!camera || !canvas.TakesPart()) return;
    Vector3 point = canvas.FromScreen(*camera, screen);
    CollectBelow(canvas.Object(), canvas, point, ReachOf(canvas.Object(), point), hits);
}

std::vector<Interface::Hit> Interface::HitsAt(Vector2 screen) const {
    if (!IsOnScreen(screen)) return {};
    std::vector<const Canvas*> canvases;
    for (const Canvas* canvas : _stage.Canvases()) {
        if (canvas->StandsAlone())
            canvases.insert(canvases.begin(), canvas);  // of equal ones the latest is on top
    }
    std::stable_sort(canvases.begin(), canvases.end(), [](const Canvas* a, const Canvas* b) {
        return std::pair(a->InWorld(), -a->SortingOrder()) < std::pair(b->InWorld(), -b->SortingOrder());
    });
    std::vector<Hit> hits;
    for (const Canvas* canvas : canvases) Collect(*canvas, screen, hits);
    return hits;
}

/// What a tap there is for: the button, whatever lies on it.
Life Interface::ThingAt(Vector2 screen) const {
    auto hits = HitsAt(screen);
    if (hits.empty()) return Life::None();
    auto* pressable = hits[0].Object->GetInParents<IPressable>();
    return pressable ? LifeOf(*pressable) : hits[0].Object->LifeOf();
}

Touch Interface::At(Vector2 screen) const {
    const Camera* camera = _touched ? _stage.CameraOf(*_touched) : nullptr;
    const Canvas* canvas = _touched ? _touched->GetInParents<Canvas>() : nullptr;
    auto inWorld = [&](Vector2 at) { return camera && canvas ? canvas->FromScreen(*camera, at) : Vector3(); };
    return {screen, inWorld(screen), inWorld(_start), screen - _last};
}

void Interface::EveryFrame(const Pointer& pointer) {
    Vector2 place = pointer.Position();
    const double now = App::Clock().GameSeconds();  // without the hitch in which a popup is made
    auto thingAt = [this](Vector2 where) { return ThingAt(where); };
    if (pointer.Pressed()) {
        auto hits = HitsAt(place);
        _start = _last = place;
        _touched = !hits.empty() && hits[0].Interactable ? hits[0].Object : nullptr;
        const bool isMeant = _taps.Begin(place, now, thingAt);
        const bool stops = StopsSomething();  // also where it would press nothing
        Press(At(place), isMeant && !stops ? _touched : nullptr);
    } else if (pointer.Held()) {
        Move(At(place));
    } else if (pointer.Released()) {
        _taps.End(place, now, thingAt);
        Release(At(place));
    }
    if (pointer.Wheel() != 0) {
        auto hits = HitsAt(place);
        Ref<IWheelTarget> target = hits.empty() ? nullptr : hits[0].Object->GetInParents<IWheelTarget>();
        Tell(target, &IWheelTarget::Turn, pointer.Wheel());
    }
    _last = place;
}

/// A list that runs on, for example.
bool Interface::StopsSomething() const {
    bool stops = false;
    for (SceneObject* object = _touched.Get(); object; object = object->Parent()) {
        for (IDragTarget* moving : object->All<IDragTarget>()) stops |= moving->Stop();
        if (object->Get<ITypeTarget>()) stops = false;  // who reads on in what they write goes on writing
    }
    return stops;
}

void Interface::Press(const Touch& touch, const Ref<SceneObject>& meant) {
    _dragged = nullptr;
    _pressed = meant ? meant->GetInParents<IPressable>() : nullptr;
    TypeInto(meant ? meant->GetInParents<ITypeTarget>() : nullptr);
    Tell(_pressed, &IPressable::Press, touch);
}

void Interface::TypeInto(const Ref<ITypeTarget>& target) {
    if (!(_typing == target)) Tell(_typing, &ITypeTarget::EndTyping);
    _typing = target;
    Tell(_typing, &ITypeTarget::StartTyping);  // once more, because it may have ended by itself
}

void Interface::Move(const Touch& touch) {
    if (_dragged) return Tell(_dragged, &IDragTarget::Drag, touch);
    Vector2 way = touch.Screen - _start;
    if (!_touched || way.Length() < Slip) return;
    for (SceneObject* object = _touched.Get(); object && !_dragged; object = object->Parent()) {
        for (IDragTarget* candidate : object->All<IDragTarget>()) {
            if (candidate->TakesDrag(way)) _dragged = candidate;
        }
    }
    if (!_dragged) return;
    // A button in a list that is dragged was not meant.
    if (_pressed && dynamic_cast<IPressable*>(_dragged.Get()) != _pressed.Get()) {
        Tell(std::exchange(_pressed, nullptr), &IPressable::Release, touch, false);
    }
    Tell(_dragged, &IDragTarget::StartDrag, touch);
}

void Interface::Release(const Touch& touch) {
    Tell(std::exchange(_dragged, nullptr), &IDragTarget::EndDrag, touch);
    auto pressed = std::exchange(_pressed, nullptr);
    if (!pressed) return;
    auto isAt = [&](Vector2 place) {
        auto hits = HitsAt(place);
        return !hits.empty() && hits[0].Interactable &&
               hits[0].Object->GetInParents<IPressable>() == pressed.Get();
    };
    // A trembling finger may slip off what it taps.
    const bool trembles = (touch.Screen - _start).Length() < Slip;
    const bool isTap = App::Pointer().MayTap() && (isAt(touch.Screen) || (trembles && isAt(_start)));
    Tell(pressed, &IPressable::Release, touch, isTap);
}

void Interface::TakeForNew(const IPressable& button) {
    _taps.TakeForNew(LifeOf(button));
    if (_pressed == &button)
        Tell(std::exchange(_pressed, nullptr), &IPressable::Release, At(App::Pointer().Position()), false);
}

}  // namespace engine
