#pragma once

#include <string>

#include "core/services/InitializableService.h"

namespace game {

/// The game's way to its server. So far it stays quiet: it starts, and knows no player.
class NetworkService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PreInit; }

    /// What players tell the support to be found by; empty until the server knows them.
    const std::string& SupportId() const { return _supportId; }

 private:
    BOOST_DESCRIBE_CLASS(NetworkService, (InitializableService), (), (), ())

    std::string _supportId;
};

}  // namespace game
