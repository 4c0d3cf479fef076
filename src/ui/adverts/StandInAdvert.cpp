#include "ui/adverts/StandInAdvert.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(StandInAdvert);

void StandInAdvert::Created() {
    _closeButton->OnClicked.Add(this, [this] { End(false); });
    StartRoutine(CountDown());
}

Routine StandInAdvert::CountDown() {
    constexpr int Length = 3;
    for (int left = Length; left > 0; --left) {
        _countdown->SetText(std::to_string(left));
        co_await Seconds(1);
    }
    End(true);
}

void StandInAdvert::End(bool watched) {
    Object().Destroy();
    OnEnded.Raise(watched);
}

}  // namespace game
