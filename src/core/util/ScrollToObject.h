#pragma once

#include "core/Engine.h"
#include "engine/base/Vector.h"

namespace engine {
class Area;
class ScrollView;
}  // namespace engine

namespace game {

Vector3 GetWidgetWorldPoint(const Area& widget);
Vector3 GetWorldPointInWidget(const Area& widget, Vector3 worldPoint);

/// The scroll position that brings the target to the middle of the mask, or as near as the content's ends
/// allow.
Vector2 GetScrollRectToObjectNormalizedPosition(const ScrollView& view, const Area& mask, const Area& target);
/// Scrolls there at once.
void SetScrollRectToObjectNormalizedPosition(ScrollView& view, const Area& mask, const Area& target);

}  // namespace game
