#include "ui/adverts/StandInAdNetwork.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "ui/adverts/StandInAdvert.h"

namespace game {

REGISTER(StandInAdNetwork);

Routine StandInAdNetwork::LoadSlowly(std::string placement) {
    co_await Seconds(_loadSeconds);
    OnLoaded.Raise(placement);
}

void StandInAdNetwork::Show(const std::string& placement) {
    Instantiate(_advert, Object()).OnEnded.Add(this, [this, placement](bool watched) {
        Ended(placement, watched);
    });
}

void StandInAdNetwork::Ended(const std::string& placement, bool watched) {
    OnClosed.Raise(placement);
    if (watched) OnRewarded.Raise(placement);
}

}  // namespace game
