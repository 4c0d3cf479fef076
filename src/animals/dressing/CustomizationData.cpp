#include "animals/dressing/CustomizationData.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationData);

void CustomizationData::CheckContent() const {
    if (!IsUnlockedAtStart && UnlockedBy.StatisticName.empty())
        throw std::runtime_error("nobody could ever put it on: it needs IsUnlockedAtStart or UnlockedBy");
}

}  // namespace game
