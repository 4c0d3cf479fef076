#pragma once

#include "engine/paint/Picture.h"
#include "ui/effects/BaseEffect.h"

namespace engine {
class Image;
}

namespace game {

struct FlyingSparkleEffectData {
    Vector3 StartPosition, TargetPosition;
    Vector3 InControlPoint, OutControlPoint;  // it leaves towards the first, and arrives from the second
    Ref<SceneObject> Target;                  // stands there; where it moves meanwhile, it is followed
    double Duration = 1;                      // until it lands, the spawn wait included
    engine::Sprite Sprite;                    // without one it flies as what its prefab shows
    bool SpawnWait = false;                   // it pops up near its start and hovers before it flies
    Callback<BaseEffect&> OnEffectFinished;
};

/// An icon, or a spark, that flies along a curve: rewards to their counters, items to their places.
class FlyingSparkleEffect : public BaseEffect {
 public:
    using EffectData = FlyingSparkleEffectData;

    void StartEffect(const FlyingSparkleEffectData& data);

 private:
    Ref<Image> _icon;
    Vector2 _spawnRange;                            // how far from its start it may pop up, in canvas units
    Vector3 _spawnSize, _spawnResizeSize{1, 1, 1};  // of the icon, as it appears and at the top of its pop
    Vector3 _startSize{1, 1, 1}, _midSize{1, 1, 1}, _endSize{1, 1, 1};  // while it flies
    BOOST_DESCRIBE_CLASS(FlyingSparkleEffect, (BaseEffect), (), (),
                         (_icon, _spawnRange, _spawnSize, _spawnResizeSize, _startSize, _midSize, _endSize))
};

}  // namespace game
