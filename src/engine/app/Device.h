#pragma once

#include <string>

namespace engine {

/// What the game tells its server about the machine it runs on.
struct Device {
    std::string Model;             // "ThinkPad X1"; empty where the machine does not say
    std::string OperatingSystem;   // "Debian GNU/Linux 12 (bookworm)"; may be empty as well
    std::string UniqueIdentifier;  // the same for this user on this machine, also after a new installation
};

/// Fills the members that are still empty.
Device ThisDevice(Device known = {});

}  // namespace engine
