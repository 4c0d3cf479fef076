#pragma once

#include <vector>

#include "core/Engine.h"
#include "park/life/MeerkatSpawn.h"

namespace game {

/// Lets small animals peep out of burrows, now here and now there, so that a park at rest isn't still. They
/// want nothing, and nobody remembers them.
class MeerkatSpawner : public Component {
 public:
    void Created() override;

 private:
    Routine Spawn();
    void OnFinished(MeerkatSpawn& meerkat);

    std::vector<Ref<SceneObject>> _spawnPositions;
    std::vector<Ref<MeerkatSpawn>> _spawns;
    float _intervallMin = 5, _intervallMax = 5;  // seconds
    BOOST_DESCRIBE_CLASS(MeerkatSpawner, (Component), (), (),
                         (_spawnPositions, _spawns, _intervallMin, _intervallMax))

    std::vector<Ref<SceneObject>> _freeSpots;
    std::vector<Ref<MeerkatSpawn>> _freeMeerkats;
};

}  // namespace game
