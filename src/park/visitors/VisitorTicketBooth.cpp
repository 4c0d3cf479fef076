#include "park/visitors/VisitorTicketBooth.h"

#include <cmath>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "park/displays/BeautifyTextEffect.h"
#include "park/service/BeautifyService.h"
#include "park/visitors/VisitorService.h"
#include "ui/effects/EffectService.h"

namespace game {

REGISTER(VisitorTicketBooth);

void VisitorTicketBooth::Created() {
    GetService<VisitorService>().OnTicketBuy.Add(this, &VisitorTicketBooth::TicketBuy);
}

void VisitorTicketBooth::LateInFrame() {
    constexpr float Reach = 1.5f;  // cells, from the middle of that ground to each side
    auto& service = GetService<VisitorService>();
    for (auto& visitor : service.Visitors()) {
        if (visitor->HasPaid) continue;
        const Vector3 way = visitor->Position() - Object().ToWorld({_before.x, 0, _before.y});
        if (std::abs(way.x) > Reach || std::abs(way.z) > Reach) continue;
        service.BuyTicket(*visitor);
        if (GetService<BeautifyService>().IsOnScreen())
            GetService<EffectService>().StartWorldEffect(
                "BuyTicketEffect", {.StartPosition = visitor->Position(), .Duration = 1.25});
    }
}

void VisitorTicketBooth::TicketBuy(std::int32_t coins) {
    _bounce.Stop();
    Object().SetLocalScale(1);
    _bounce = Tween(*this).PunchScale({0.1f, -0.2f, 0.1f}, 0.15).Calm();
    _paid += coins;
    if (!_telling.Running()) _telling = StartRoutine(Tell());
}

/// One text rises after another, each with what has been paid meanwhile.
Routine VisitorTicketBooth::Tell() {
    constexpr double SecondsApart = 0.8;
    for (; _paid > 0; co_await Seconds(SecondsApart))
        ShowTextAbove(Position(), "+" + std::to_string(std::exchange(_paid, 0)), _coinSprite);
}

}  // namespace game
