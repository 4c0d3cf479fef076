#include "core/util/BrisvaneExtensions.h"

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"

namespace game {

std::size_t RandomIndex(std::size_t count) { return App::Random().Index(count); }

Vector3 NearestPointOnLine(Vector3 direction, Vector3 point, Vector3 pointOnLine) {
    direction = Normalized(direction);
    return pointOnLine + direction * Dot(point - pointOnLine, direction);
}

Vector3 ChangeDirection(Vector3 velocity, Vector3 direction) {
    return Normalized(direction) * velocity.Length();
}

Vector3 NormalizeVelocity(Vector3 velocity, float magnitude) { return Normalized(velocity) * magnitude; }

void ResetTransformation(SceneObject& object) {
    object.SetPosition({});
    object.SetLocalRotation(0);
    object.SetLocalScale(1);
}

}  // namespace game
