#include "engine/input/Picking.h"

#include <algorithm>
#include <limits>

#include "engine/base/Contains.h"
#include "engine/draw/Camera.h"
#include "engine/draw/WorldVisual.h"
#include "engine/input/TouchShape.h"

namespace engine {
namespace {

constexpr int NoPicture = std::numeric_limits<int>::min();

/// The sorting order of the uppermost picture on the object and below it.
int HighestOrder(const SceneObject& object) {
    int highest = NoPicture;
    for (auto& component : object.Components()) {
        if (!component->TakesPart()) continue;
        if (auto* visual = dynamic_cast<WorldVisual*>(component.get())) {
            highest = std::max(highest, visual->SortingOrder());
        }
    }
    for (std::size_t i = 0; i < object.ChildCount(); ++i) {
        highest = std::max(highest, HighestOrder(object.Child(i)));
    }
    return highest;
}

/// How high the object lies. A part that is only there to be touched lies as high as the pictures beside it
/// that can't be touched themselves.
int OrderOf(const SceneObject& object) {
    const int own = HighestOrder(object);
    const SceneObject* parent = object.Parent();
    if (own != NoPicture || !parent) return own;
    int beside = NoPicture;
    for (std::size_t i = 0; i < parent->ChildCount(); ++i) {
        const SceneObject& sibling = parent->Child(i);
        if (!sibling.GetInChildren<TouchShape>()) beside = std::max(beside, HighestOrder(sibling));
    }
    return beside;
}

int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (auto* above = object.Parent(); above; above = above->Parent()) ++depth;
    return depth;
}

/// Whether `a` comes later than `b` in hierarchy order, and so is drawn over it when all else is equal.
bool ComesLater(const SceneObject& a, const SceneObject& b) {
    const int depthA = DepthOf(a), depthB = DepthOf(b);
    const SceneObject *inA = &a, *inB = &b;
    for (int i = depthB; i < depthA; ++i) inA = inA->Parent();
    for (int i = depthA; i < depthB; ++i) inB = inB->Parent();
    if (inA == inB) return depthA > depthB;
    for (; inA->Parent() != inB->Parent(); inA = inA->Parent()) inB = inB->Parent();
    return inA->SiblingIndex() > inB->SiblingIndex();
}

/// Something under the finger, and what tells whether it covers another thing there.
struct Hit {
    SceneObject* Object = nullptr;
    int Order = 0;
    float Distance = 0;

    bool Covers(const Hit& other) const {
        if (Order != other.Order) return Order > other.Order;
        if (Distance != other.Distance) return Distance < other.Distance;
        return ComesLater(*Object, *other.Object);
    }
};

}  // namespace

template <class Visit>
void Picking::ForEach(Vector2 screenPoint, const Camera& camera, std::span<const int> layers,
                      const Visit& visit) const {
    if (!IsOnScreen(screenPoint)) return;
    for (const TouchShape* shape : _shapes) {
        SceneObject& object = shape->Object();
        if (!layers.empty() && !Contains(layers, object.Layer)) continue;
        if (!camera.ShowsLayer(object.Layer) || !shape->LiesUnder(screenPoint, camera)) continue;
        visit(Hit{&object, OrderOf(object), camera.DistanceOf(object.Position())});
    }
}

SceneObject* Picking::Top(Vector2 screenPoint, const Camera& camera, std::span<const int> layers) const {
    Hit top;
    ForEach(screenPoint, camera, layers, [&](const Hit& hit) {
        if (!top.Object || hit.Covers(top)) top = hit;
    });
    return top.Object;
}

std::vector<SceneObject*> Picking::All(Vector2 screenPoint, const Camera& camera,
                                       std::span<const int> layers) const {
    std::vector<Hit> hits;
    ForEach(screenPoint, camera, layers, [&](const Hit& hit) { hits.push_back(hit); });
    std::sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) { return a.Covers(b); });
    std::vector<SceneObject*> objects;
    for (const Hit& hit : hits) {
        if (objects.empty() || objects.back() != hit.Object)
            objects.push_back(hit.Object);  // two shapes of one
    }
    return objects;
}

}  // namespace engine
