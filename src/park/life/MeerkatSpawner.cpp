#include "park/life/MeerkatSpawner.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(MeerkatSpawner);

namespace {

template <class T>
T TakeAny(std::vector<T>& from) {
    const auto chosen = from.begin() + static_cast<std::ptrdiff_t>(App::Random().Index(from.size()));
    T taken = *chosen;
    from.erase(chosen);
    return taken;
}

}  // namespace

void MeerkatSpawner::Created() {
    _freeSpots = _spawnPositions;
    _freeMeerkats = _spawns;
    for (auto& meerkat : _spawns) meerkat->Finished.Add(this, &MeerkatSpawner::OnFinished);
    StartRoutine(Spawn());
}

Routine MeerkatSpawner::Spawn() {
    while (true) {
        co_await Seconds(App::Random().Between(_intervallMin, _intervallMax));
        // Board and run want their frames for themselves, and nobody would see it. Without the game around
        // it, a place is always seen.
        if (ServiceCore::Instance && !GetService<BeautifyService>().IsOnScreen()) continue;
        if (_freeSpots.empty() || _freeMeerkats.empty()) continue;
        TakeAny(_freeMeerkats)->StartAnimating(*TakeAny(_freeSpots));
    }
}

void MeerkatSpawner::OnFinished(MeerkatSpawn& meerkat) {
    _freeSpots.push_back(meerkat.ActualTransform());
    _freeMeerkats.emplace_back(meerkat);
}

}  // namespace game
