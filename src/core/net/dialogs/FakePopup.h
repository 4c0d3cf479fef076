#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The base of the dialogs that the start of the game may need before there are popups. They look like popups
/// but stand on their own: whoever needs one instantiates its prefab, and it goes once it is answered.
class FakePopup : public Component {
 public:
    void Close() { StartRoutine(Closing()); }

 private:
    Routine Closing();

    BOOST_DESCRIBE_CLASS(FakePopup, (Component), (), (), ())
};

}  // namespace game
