#include "park/objects/BeautifyObjectVisual.h"

#include "engine/describe/Register.h"
#include "park/objects/BeautifyObject.h"

namespace game {

REGISTER(BeautifyObjectVisual);

void BeautifyObjectVisual::Setup(game::BeautifyObject& owner,
                                 Shared<const game::BeautifyObjectVisualData> data,
                                 game::BeautifyState state) {
    _owner = owner;
    _data = data;
    _state = state;
}

}  // namespace game
