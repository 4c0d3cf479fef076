#include "engine/ui/Layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER(Row);
REGISTER(Column);
REGISTER(Grid);

void Layout::LateInFrame() {
    if (_seen == Object().World()->Changes()) return;
    Arrange();
    const bool isThere = _glide == 0 || Glide();
    _seen = isThere ? Object().World()->Changes() : 0;
}

void Layout::Activated() {
    _seenAt.clear();
    Arrange();
}

/// They have just been put where they belong. Says whether all of them may be seen there.
bool Layout::Glide() {
    constexpr float Near = 1;
    const float left = std::exp(-App::Clock().Delta() / _glide);
    std::swap(_seenAt, _seenBefore);
    _seenAt.clear();
    bool isThere = true;
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        SceneObject& child = Object().Child(i);
        if (!child.Active()) continue;
        auto last = std::find_if(_seenBefore.begin(), _seenBefore.end(),
                                 [&](auto& seen) { return seen.first == &child; });
        if (last != _seenBefore.end() && (last->second - child.LocalPosition()).Length() > Near) {
            child.SetLocalPosition(Lerp(child.LocalPosition(), last->second, left));
            isThere = false;
        }
        _seenAt.emplace_back(child, child.LocalPosition());
    }
    return isThere;
}

void Layout::ArrangeAll(const SceneObject& tree) {
    for (Layout* layout : tree.AllInChildren<Layout>()) layout->Arrange();
}

void Layout::Arrange() {
    Area* own = Object().Area();
    if (!own) return;
    _children.clear();
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        SceneObject& child = Object().Child(i);
        if (!child.Active() || !child.Area()) continue;
        if (auto* inner = child.Get<Layout>()) inner->Arrange();
        _children.push_back(child.Area());
    }
    auto room = [&] {
        Rect bounds = own->Bounds();
        return Rect{bounds.x + _padding.Left, bounds.y + _padding.Bottom,
                    bounds.width - _padding.Left - _padding.Right,
                    bounds.height - _padding.Bottom - _padding.Top};
    };
    FitTexts(_children, _fit ? std::numeric_limits<float>::infinity() : room().width);
    Vector2 taken = Place(_children, room());
    if (!_fit) return;
    Vector2 size = taken + Vector2{_padding.Left + _padding.Right, _padding.Bottom + _padding.Top};
    if (size == own->Size()) return;
    own->SetSize(size);
    Place(_children, room());
}

void Layout::FitTexts(const std::vector<Area*>& children, float width) {
    for (Area* child : children) {
        if (auto* text = child->Get<Text>()) text->FitArea(width);
    }
}

void Layout::Put(Area& child, Vector2 lowerLeft) {
    Rect bounds = child.Bounds();
    SceneObject& object = child.Object();
    object.SetLocalPosition(Vector3(lowerLeft - Vector2{bounds.x, bounds.y}, object.LocalPosition().z));
}

namespace {

/// Where a row of this length begins in its room.
float Begin(int side, float room, float length) { return (room - length) * static_cast<float>(side) / 2; }

}  // namespace

Vector2 Row::Place(const std::vector<Area*>& children, const Rect& room) {
    Vector2 taken{children.empty() ? 0 : -_spacing, 0};
    for (Area* child : children)
        taken = {taken.x + _spacing + child->Size().x, std::max(taken.y, child->Size().y)};
    float x = room.x + Begin(static_cast<int>(_align), room.width, taken.x);
    for (Area* child : children) {
        Put(*child, {x, room.Center().y - child->Size().y / 2});
        x += child->Size().x + _spacing;
    }
    return taken;
}

/// Texts share what the others leave.
void Row::FitTexts(const std::vector<Area*>& children, float width) {
    float left = width + _spacing;
    for (Area* child : children) left -= _spacing + (child->Get<Text>() ? 0 : child->Size().x);
    for (Area* child : children) {
        auto* text = child->Get<Text>();
        if (!text) continue;
        text->FitArea(std::max(left, 0.0f));
        left -= child->Size().x;
    }
}

Vector2 Column::Place(const std::vector<Area*>& children, const Rect& room) {
    Vector2 taken;
    for (Area* child : children) taken = {std::max(taken.x, child->Size().x), taken.y + child->Size().y};
    const float gaps = std::max(static_cast<float>(children.size()) - 1, 0.0f);
    const float spacing =
        _closesUp && gaps > 0 ? std::min(_spacing, (room.height - taken.y) / gaps) : _spacing;
    taken.y += spacing * gaps;
    float y = room.Top() - Begin(static_cast<int>(_align), room.height, taken.y);
    for (Area* child : children) {
        y -= child->Size().y;
        Put(*child, {room.Center().x - child->Size().x / 2, y});
        y -= spacing;
    }
    return taken;
}

Vector2 Grid::Place(const std::vector<Area*>& children, const Rect& room) {
    int count = static_cast<int>(children.size()), columns = std::max(1, _columns);
    int lines = (count + columns - 1) / columns;
    Vector2 step = _cell + Vector2{_spacing, _spacing};
    int across = _align == Side::Start ? columns : std::min(count, columns);
    Vector2 taken{static_cast<float>(across) * step.x - _spacing,
                  static_cast<float>(lines) * step.y - _spacing};
    if (count == 0) return {};
    float left = room.x + Begin(static_cast<int>(_align), room.width, taken.x);
    for (int i = 0; i < count; ++i) {
        Vector2 middle{left + static_cast<float>(i % columns) * step.x + _cell.x / 2,
                       room.Top() - static_cast<float>(i / columns) * step.y - _cell.y / 2};
        Put(*children[i], middle - children[i]->Size() / 2);
    }
    return taken;
}

}  // namespace engine
