#include "ui/widgets/EvenRows.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"

namespace game {

REGISTER(EvenRows);

Vector2 EvenRows::Place(const std::vector<Area*>& children, const Rect& room) {
    if (children.empty()) return {room.width, 0};
    std::size_t count = children.size(), placed = 0;
    Vector2 step = children[0]->Size() + Vector2{_spacing, _spacing};
    auto columns = static_cast<std::size_t>(std::max(1.0f, (room.width + _spacing) / step.x));
    std::size_t rows = (count + columns - 1) / columns;
    for (std::size_t row = 0; row < rows; ++row) {
        std::size_t inRow = count / rows + (row < count % rows ? 1 : 0);
        float x = room.Center().x - (static_cast<float>(inRow) * step.x - _spacing) / 2;
        float y = room.Top() - static_cast<float>(row + 1) * step.y + _spacing;
        for (std::size_t i = 0; i < inRow; ++i) {
            Put(*children[placed++], {x + static_cast<float>(i) * step.x, y});
        }
    }
    return {room.width, static_cast<float>(rows) * step.y - _spacing};
}

}  // namespace game
