#pragma once

#include "core/Engine.h"
#include "engine/motion/Tween.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace game {

/// Where visitors pay for their tickets: each of them does as they first cross the ground before it. The
/// booth bounces, and coins rise from it.
class VisitorTicketBooth : public Component {
 public:
    void Created() override;
    void LateInFrame() override;

 private:
    void TicketBuy(std::int32_t coins);
    Routine Tell();

    Vector2 _before;  // from its object to the middle of the ground on which they pay
    Sprite _coinSprite;
    BOOST_DESCRIBE_CLASS(VisitorTicketBooth, (Component), (), (), (_before, _coinSprite))

    Tween _bounce;
    std::int32_t _paid = 0;  // and not shown yet
    RoutineHandle _telling;
};

}  // namespace game
