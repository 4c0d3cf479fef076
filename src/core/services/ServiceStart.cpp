#include "core/services/ServiceStart.h"

#include "engine/base/ClassName.h"
#include "engine/base/Log.h"

namespace game {

Routine ServiceStart::Run() {
    _service->OnInitializeFailed.Add(this, &ServiceStart::Failed);
    try {
        co_await _service->Initialize();
    } catch (...) {
        LogCurrentException(ClassName(*_service));
        // Others may wait for its answer.
        if (!_failed) _service->OnInitializeFailed.Raise(*_service);
    }
    _ended = true;
}

void ServiceStart::Failed() {
    _failed = true;
    Log::Error("[ServiceCore] The start of ", ClassName(*_service), " failed; the game goes on");
}

}  // namespace game
