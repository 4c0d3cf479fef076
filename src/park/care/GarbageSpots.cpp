#include "park/care/GarbageSpots.h"

#include <stdexcept>
#include <string>
#include <utility>

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"

namespace game {

REGISTER(GarbageSpots);

GarbageObject* GarbageSpots::DropPiece() {
    std::vector<SceneObject*> free;
    for (std::size_t i = 0; i < Object().ChildCount(); ++i)
        if (Object().Child(i).ChildCount() == 0) free.push_back(&Object().Child(i));
    if (free.empty()) return nullptr;
    auto& random = App::Random();
    return &Instantiate(_garbagePrefabs[random.Index(_garbagePrefabs.size())],
                        *free[random.Index(free.size())]);
}

void GarbageSpots::CheckContent() const {
    const std::size_t spots = Object().ChildCount();  // none on what places build on
    if (spots > 0 && std::cmp_less(spots, _maxSpawnAmountPerBiome))
        throw std::runtime_error("there are " + std::to_string(spots) + " spots for " +
                                 std::to_string(_maxSpawnAmountPerBiome) + " pieces of garbage");
}

}  // namespace game
