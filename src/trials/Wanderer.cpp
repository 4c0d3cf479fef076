#include "trials/Wanderer.h"

#include "core/items/Icons.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "trials/TrialDisplay.h"
#include "ui/display/DisplayService.h"
#include "ui/flights/RewardFlights.h"

namespace game {

REGISTER(Wanderer);

void Wanderer::Created() { ServiceCore::Instance->WhenStarted(this, &Wanderer::Begin); }

void Wanderer::Begin() {
    StartRoutine(Wander());
    ShowMarker();
}

Routine Wanderer::Wander() {
    const Vector3 home = Object().LocalPosition();
    auto anywhere = [] { return App::Random().Between(-1.6f, 1.6f); };
    for (;;) {
        const Vector3 next = home + Vector3(anywhere(), 0, anywhere());
        co_await Tween(*this).LocalMove(next, (next - Object().LocalPosition()).Length() / 0.9,
                                        Ease::InOutSine);
        co_await Seconds(App::Random().Between(0.2f, 1.5f));
    }
}

void Wanderer::ShowMarker() {
    GetService<DisplayService>().InitDisplay<TrialDisplay>(
        {.DisplayTarget = Object(), .DisplayOffset = {0, Object().Scale().y - 1}},  // over its head
        {.Icon = Icons::GetSpriteForItem(_gift), .OnClick = {this, &Wanderer::Give}});
}

void Wanderer::Give(BaseDisplay& marker) {
    GetService<RewardFlights>().CollectItem(_gift, 5, marker.Position(), true);
    marker.Remove();
    StartRoutine(FindMore());
}

Routine Wanderer::FindMore() {
    co_await Seconds(4);
    ShowMarker();
}

}  // namespace game
