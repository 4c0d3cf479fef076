#pragma once

#include <vector>

#include "core/net/NetworkRequest.h"

namespace game {

class NetworkService;

/// The requests of one of the server's APIs: they go out one after another, urgent ones first. Owned by the
/// network service, which runs it whenever it is not running and a request comes.
class RequestQueue : public Owner {
 public:
    explicit RequestQueue(Ref<NetworkService> service) : _service(service) {}
    ~RequestQueue() override;

    void Add(Shared<NetworkRequest> request) { _waiting.push_back(std::move(request)); }
    bool Running() const { return _running; }
    /// Sends until none is left, after a new token where the old one is over.
    Routine Run();
    /// Sends one beside those that wait. When the server finds the token to be over, the request goes out
    /// once more with a new one.
    Routine Send(Shared<NetworkRequest> request);

 private:
    Shared<NetworkRequest> TakeNext();
    Shared<WebExchange> Ask(const NetworkRequest& request) const;
    Routine Exchange(Shared<NetworkRequest> request);

    Ref<NetworkService> _service;
    std::vector<Shared<NetworkRequest>> _waiting;
    bool _running = false;
};

}  // namespace game
