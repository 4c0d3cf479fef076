#pragma once

#include "core/services/Service.h"

namespace game {

/// Tells the player when there is no playing on: the server takes only a newer version of the game, or takes
/// nobody for a while. The screen is then locked behind a popup.
class ServerNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(ServerNotices, (Service), (), (), ())
};

}  // namespace game
