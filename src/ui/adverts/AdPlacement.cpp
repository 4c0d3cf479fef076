#include "ui/adverts/AdPlacement.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(AdMobPlacement);

void AdPlacement::CheckContent() const {
    if (empty() || *this == Default || App::Content().TryGet<AdMobPlacement>(*this)) return;
    throw std::runtime_error("the network has no adverts for \"" + *this +
                             "\"; content/ui/placements.json lists what it has some for");
}

}  // namespace game
