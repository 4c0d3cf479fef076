#include "ui/popup/PopupPanel.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"

namespace game {

REGISTER(PopupPanel);

Vector2 PopupPanel::Place(const std::vector<Area*>& children, const Rect& room) {
    constexpr float Highest = 1850;
    Area& content = *children.at(0);
    float height = content.Size().y, scale = std::min(1.0f, Highest / height);
    content.Object().SetLocalScale(scale);
    return {room.width, height * scale};
}

}  // namespace game
