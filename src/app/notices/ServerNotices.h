#pragma once

#include <string>

#include "core/services/Service.h"

namespace game {

/// Tells the player when there is no playing on: the server takes only a newer version of the game, or takes
/// nobody for a while. The screen is then locked behind a popup.
class ServerNotices : public Service {
 public:
    static constexpr std::string_view Needed[] = {"packageIdentifier"};
    void AllRegistered() override;

 private:
    void Announce();
    Routine LockScreen();
    void OpenStore();

    std::string _packageIdentifier;  // by which the store knows the game
    BOOST_DESCRIBE_CLASS(ServerNotices, (Service), (), (), (_packageIdentifier))

    bool _clientVersionInvalid = false, _announced = false;
};

}  // namespace game
