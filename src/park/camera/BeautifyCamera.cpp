#include "park/camera/BeautifyCamera.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyCamera);

Ref<BeautifyCamera> BeautifyCamera::Instance;

}  // namespace game
