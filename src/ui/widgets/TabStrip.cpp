#include "ui/widgets/TabStrip.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"

namespace game {

REGISTER(TabStrip);

Vector2 TabStrip::Place(const std::vector<Area*>& children, const Rect& room) {
    float step = (room.width + _spacing) / static_cast<float>(children.size()), x = room.x;
    for (Area* tab : children) {
        tab->SetSize({step - _spacing, tab->Size().y});
        Put(*tab, {x, room.y});
        x += step;
    }
    return room.Size();
}

}  // namespace game
