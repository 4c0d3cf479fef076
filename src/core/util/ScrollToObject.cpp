#include "core/util/ScrollToObject.h"

#include <algorithm>

#include "engine/scene/Area.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

namespace game {

Vector3 GetWidgetWorldPoint(const Area& widget) { return widget.WorldCenter(); }

Vector3 GetWorldPointInWidget(const Area& widget, Vector3 worldPoint) {
    return widget.Object().ToLocal(worldPoint);
}

Vector2 GetScrollRectToObjectNormalizedPosition(const ScrollView& view, const Area& mask,
                                                const Area& target) {
    Layout::ArrangeAll(view.Object());
    const Area& window = view.Window();
    Vector2 way = (GetWorldPointInWidget(window, GetWidgetWorldPoint(mask)) -
                   GetWorldPointInWidget(window, GetWidgetWorldPoint(target)))
                      .xy();
    Vector2 hidden = view.Content().Size() - window.Size();
    Vector2 position = view.NormalizedPosition();
    // Content that fits has nowhere to scroll.
    if (view.Horizontal() && hidden.x > 0) position.x -= way.x / hidden.x;
    if (view.Vertical() && hidden.y > 0) position.y -= way.y / hidden.y;
    if (view.Movement() == ScrollView::Ends::Open) return position;
    return {std::clamp(position.x, 0.0f, 1.0f), std::clamp(position.y, 0.0f, 1.0f)};
}

void SetScrollRectToObjectNormalizedPosition(ScrollView& view, const Area& mask, const Area& target) {
    view.SetNormalizedPosition(GetScrollRectToObjectNormalizedPosition(view, mask, target));
}

}  // namespace game
