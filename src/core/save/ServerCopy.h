#pragma once

#include <optional>
#include <string>

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "engine/routine/Routine.h"

namespace game {

class NetworkRequest;

/// The copy of the save that the server keeps. It may hold months that this device knows nothing of, so
/// nothing replaces it until the server has said, in the same run, what it has. Owned by the save service.
class ServerCopy : public Owner {
 public:
    /// Asks for it, up to three times within 30 s.
    Routine Download();
    /// The server said whether it has a copy.
    bool Answered() const { return _answered; }
    /// What it sent; none when it has no copy or did not answer.
    const std::optional<std::string>& Text() const { return _text; }

    /// The request that brings it there; none while the server's own is unknown.
    Shared<NetworkRequest> Upload(std::string text);

 private:
    std::optional<std::string> _text;
    bool _answered = false;
};

}  // namespace game
