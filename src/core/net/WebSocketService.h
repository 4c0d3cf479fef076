#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The open line on which the server tells what other players do.
class WebSocketService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(WebSocketService, (InitializableService), (), (), ())
};

}  // namespace game
