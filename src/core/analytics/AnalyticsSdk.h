#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Map.h"

namespace game {

/// Where the game hands over what its makers want to know of how it is played. This one sends nothing
/// anywhere: it writes the events into the log, and keeps them for the tests.
class AnalyticsSdk {
 public:
    using Parameters = Map<std::string, std::string>;

    /// The name is the one that its log lines bear.
    explicit AnalyticsSdk(std::string name) : _name(std::move(name)) {}

    /// Throws when it lacks something on this device.
    void Start() const;
    void Send(const std::string& event, const Parameters& parameters = {});
    /// Who plays, as the game's server knows the player.
    void SetCustomerUserId(const std::string& id) { _customerUserId = id; }

    /// What was sent, each with its parameters: "af_purchase af_currency=EUR af_revenue=4.90".
    const std::vector<std::string>& Events() const { return _events; }
    const std::string& CustomerUserId() const { return _customerUserId; }

    int Status = 0;  // what the start finds: 0 is all it needs. Tests let it fail.

 private:
    std::string _name, _customerUserId;
    std::vector<std::string> _events;
};

}  // namespace game
