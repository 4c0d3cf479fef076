#include "events/core/AnnounceService.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"

namespace game {

REGISTER(AnnounceService);

void AnnounceService::AllInitialized() {
    for (auto& [identifier, event] : GetService<EventService>().Events()) {
        auto* announced = dynamic_cast<IAnnounceAble*>(event.Get());
        if (announced && announced->AnnouncementData()) _announced.emplace_back(announced);
    }
}

}  // namespace game
