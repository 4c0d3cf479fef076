#include "trials/MoodyAdNetwork.h"

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "ui/adverts/StandInAdvert.h"

namespace game {

REGISTER(MoodyAdNetwork);

Routine MoodyAdNetwork::LoadSometimes(std::string placement) {
    co_await Seconds(App::Random().Between(0.5f, 8.f));
    if (App::Random().Between(0, 3) == 0) {
        OnLoadFailed.Raise(placement, "Nothing to show");
    } else {
        OnLoaded.Raise(placement);
    }
}

void MoodyAdNetwork::Show(const std::string& placement) {
    if (App::Random().Between(0, 8) == 0) return OnShowFailed.Raise(placement, "Something went wrong");
    StandInAdNetwork::Show(placement);
}

void MoodyAdNetwork::Ended(const std::string& placement, bool watched) {
    OnClosed.Raise(placement);
    if (watched) StartRoutine(RewardLate(placement));
}

Routine MoodyAdNetwork::RewardLate(std::string placement) {
    co_await Seconds(App::Random().Between(0.f, 7.f));
    OnRewarded.Raise(placement);
}

}  // namespace game
