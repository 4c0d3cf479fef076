#pragma once

#include <string>

namespace engine {

/// What the game tells its server about the machine it runs on.
struct Device {
    std::string Model;             // "ThinkPad X1"
    std::string OperatingSystem;   // "Debian GNU/Linux 12"
    std::string UniqueIdentifier;  // the same for this user on this machine, also after a new installation
};

Device ThisDevice();

}  // namespace engine
