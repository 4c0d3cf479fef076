#include "core/analytics/AnalyticsSdk.h"

#include <stdexcept>

#include "engine/base/Log.h"

namespace game {

void AnalyticsSdk::Start() const {
    if (Status == 0) return;
    throw std::runtime_error(_name + " lacks something on this device: status " + std::to_string(Status));
}

void AnalyticsSdk::Send(const std::string& event, const Parameters& parameters) {
    std::string line = event;
    for (auto& [name, value] : parameters) line += " " + name + "=" + value;
    Log::Info("[", _name, "] ", line);
    _events.push_back(std::move(line));
}

}  // namespace game
