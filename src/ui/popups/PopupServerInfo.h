#pragma once

#include "ui/popups/PopupStandard.h"

namespace game {

/// A message that players cannot dismiss: the game waits for an update or for the server. It closes only
/// where its button's action, or other code, does so.
class PopupServerInfo : public PopupStandard {
    BOOST_DESCRIBE_CLASS(PopupServerInfo, (PopupStandard), (), (), ())
};

}  // namespace game
