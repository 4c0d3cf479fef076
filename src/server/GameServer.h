#pragma once

#include "server/Api.h"

namespace server {

/// Gives each request to the handler that its address names, as one transaction: a request that fails leaves
/// nothing behind.
class GameServer {
 public:
    explicit GameServer(const Options& options) : _desk(options) {}

    /// Never throws: what goes wrong is an answer too.
    Answer Handle(const HttpRequest& http);
    /// Whether the request comes from an account.
    bool IsPlayer(const HttpRequest& http);

 private:
    Answer Dispatch(const Request& request);

    Desk _desk;
};

}  // namespace server
