#include "engine/ui/ScrollView.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Layout.h"

namespace engine {

REGISTER(ScrollView);

namespace {

constexpr float KeptSpeed = 0.08f;     // of the swing, after a second
constexpr float SpringSeconds = 0.1f;  // until most of the way back is done
constexpr float WheelStep = 160;       // canvas units
constexpr float RevealedMargin = 28;   // canvas units
constexpr float NearEnd = 0.00625f;    // of the way there

/// How far a value lies outside its range; 0 within it.
float Outside(float value, float low, float high) {
    return value < low ? value - low : value > high ? value - high : 0;
}

}  // namespace

void ScrollView::Created() {
    // Content that fits lies at the top left.
    Vector2 hidden = Hidden();
    SetOffset({0, -hidden.y});
}

Area& ScrollView::Window() const { return *Ref<Area>(Object().Area()); }

void ScrollView::FitHeight(float highest) {
    Layout::ArrangeAll(Object());
    Window().SetSize({Window().Size().x, std::min(_content->Size().y, highest)});
}

Vector2 ScrollView::Hidden() const { return _content->Size() - Window().Size(); }

Vector2 ScrollView::Offset() const {
    Rect window = Window().Bounds(), content = _content->Bounds();
    Vector2 corner = _content->Object().LocalPosition().xy() + Vector2{content.x, content.y};
    return corner - Vector2{window.x, window.y};
}

void ScrollView::SetOffset(Vector2 offset) {
    Vector2 way = offset - Offset();
    if (!_horizontal) way.x = 0;
    if (!_vertical) way.y = 0;
    if (way == Vector2()) return;
    SceneObject& content = _content->Object();
    content.SetLocalPosition(content.LocalPosition() + Vector3(way));
    OnScrolled.Raise();
}

Vector2 ScrollView::Beyond(Vector2 offset) const {
    Vector2 hidden = Hidden();
    // Content that fits rests at the left and at the top.
    return {_horizontal ? Outside(offset.x, std::min(0.0f, -hidden.x), 0) : 0,
            _vertical ? Outside(offset.y, -hidden.y, std::max(0.0f, -hidden.y)) : 0};
}

Vector2 ScrollView::NormalizedPosition() const {
    Vector2 hidden = Hidden(), offset = Offset();
    return {hidden.x > 0 ? -offset.x / hidden.x : 0, hidden.y > 0 ? -offset.y / hidden.y : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    Vector2 hidden = Hidden(), offset = Offset();
    if (_movement != Ends::Open) offset -= Beyond(offset);
    if (hidden.x > 0) offset.x = -position.x * hidden.x;
    if (hidden.y > 0) offset.y = -position.y * hidden.y;
    StopMoving();
    SetOffset(offset);
}

bool ScrollView::IsAtEnd() const {
    const Vector2 hidden = Hidden(), position = NormalizedPosition();
    return (!_horizontal || hidden.x <= 0 || position.x >= 1 - NearEnd) &&
           (!_vertical || hidden.y <= 0 || position.y <= NearEnd);
}

Vector2 ScrollView::OffsetThatShows(const Area& part, float margin) const {
    const Rect window = Window().Bounds();
    const Vector2 size = part.Size() + Vector2{margin, margin} * 2;
    const Vector2 corner = Object().ToLocal(part.WorldCenter()).xy() - size / 2;
    Vector2 offset = Offset();
    if (_horizontal) offset.x -= Outside(corner.x, window.x, window.Right() - size.x);
    if (_vertical) offset.y -= Outside(corner.y, window.y, window.Top() - size.y);
    return offset - Beyond(offset);
}

void ScrollView::Reveal(const Area& part) {
    StopMoving();
    _goal = OffsetThatShows(part, RevealedMargin);
}

bool ScrollView::Shows(const Area& part) const { return OffsetThatShows(part, 0) == Offset(); }

void ScrollView::Show(const Area& part) {
    StopMoving();
    SetOffset(OffsetThatShows(part, 0));
}

void ScrollView::StopMoving() {
    _speed = {};
    _goal.reset();
}

bool ScrollView::Stop() {
    constexpr float Visible = 150;  // canvas units a second
    return std::exchange(_speed, {}).Length() > Visible;
}

bool ScrollView::Covers(Vector3 point) const { return Window().Contains(point); }

bool ScrollView::TakesDrag(Vector2 direction) const {
    const bool sideways = std::abs(direction.x) > std::abs(direction.y);
    const Vector2 hidden = Hidden();
    if (_movement == Ends::Clamped && (sideways ? hidden.x : hidden.y) <= 0) return false;
    return sideways ? _horizontal : _vertical;
}

void ScrollView::StartDrag(const Touch& touch) {
    _dragged = true;
    StopMoving();
    Drag(touch);  // a slow frame may hold all of a flick
}

void ScrollView::Drag(const Touch& touch) {
    Vector2 offset = Offset(), beyond = Beyond(offset + touch.Moved);
    Vector2 way = touch.Moved;
    if (_movement == Ends::Elastic && beyond != Vector2())
        way = way * 0.4f;  // it gives way, but less and less willingly
    offset += way;
    if (_movement == Ends::Clamped) offset -= Beyond(offset);
    SetOffset(offset);
    float seconds = App::Clock().RealDelta();
    if (seconds > 0) _speed = Lerp(_speed, touch.Moved / seconds, 0.5f);
}

void ScrollView::Turn(float steps) {
    Vector2 offset = Offset() + (_vertical ? Vector2{0, -steps * WheelStep} : Vector2{steps * WheelStep, 0});
    StopMoving();
    SetOffset(offset - Beyond(offset));
}

void ScrollView::EveryFrame() {
    if (_dragged) return;
    float seconds = App::Clock().RealDelta();
    Vector2 offset = Offset(), beyond = _movement == Ends::Open ? Vector2() : Beyond(offset);
    if (_goal) {
        const Vector2 goal = *_goal, left = (goal - offset) * std::exp(-seconds / SpringSeconds);
        if (left.Length() < 0.5f) _goal.reset();
        return SetOffset(_goal ? goal - left : goal);
    }
    if (beyond != Vector2()) {
        StopMoving();
        Vector2 left = beyond * std::exp(-seconds / SpringSeconds);
        return SetOffset(offset - beyond + (left.Length() < 0.5f ? Vector2() : left));
    }
    if (_speed == Vector2()) return;
    offset += _speed * seconds;
    if (_movement == Ends::Clamped) {
        beyond = Beyond(offset);
        offset -= beyond;
        if (beyond.x != 0) _speed.x = 0;
        if (beyond.y != 0) _speed.y = 0;
    }
    SetOffset(offset);
    _speed = _speed * std::pow(KeptSpeed, seconds);
    if (_speed.Length() < 20) StopMoving();
}

}  // namespace engine
