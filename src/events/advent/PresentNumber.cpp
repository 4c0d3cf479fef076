#include "events/advent/PresentNumber.h"

#include "core/localization/Loca.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"

namespace game {

REGISTER(PresentNumber);

namespace {

constexpr Vector2 Room{40, 40};  // on its tag

}  // namespace

void PresentNumber::SetNumber(std::int32_t number) {
    _text = App::Fonts().Lay(Loca::Number(number), *_style, Room);
    Changed();
}

void PresentNumber::Draw(Drawing& drawing) const {
    drawing.Order = SortingOrder();
    drawing.Text(Object(), {-Room.x / 2, -Room.y / 2, Room.x, Room.y}, _text, *_style, Color().a);
}

}  // namespace game
