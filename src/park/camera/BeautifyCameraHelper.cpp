#include "park/camera/BeautifyCameraHelper.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyCameraHelper);

Ref<BeautifyCameraHelper> BeautifyCameraHelper::Instance;

CameraSpan BeautifyCameraHelper::AlongX() const {
    return {Position().x + _minXPosition, Position().x + _maxXPosition};
}

CameraSpan BeautifyCameraHelper::AlongZ() const {
    return {Position().z + _minZPosition, Position().z + _maxZPosition};
}

}  // namespace game
