#include "park/data/BeautifyLevelData.h"

#include <algorithm>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyLevelData);

void BeautifyLevelData::CheckContent() const {
    const auto levels = App::Content().All<BeautifyLevelData>();
    auto count = [&](std::int32_t level) {
        return std::ranges::count_if(levels, [&](auto& other) { return other->BeautifyLevel == level; });
    };
    if (count(BeautifyLevel) > 1)
        throw std::runtime_error("there is another level " + std::to_string(BeautifyLevel));
    if (BeautifyLevel != 1 && count(BeautifyLevel - 1) == 0)
        throw std::runtime_error("there is no level " + std::to_string(BeautifyLevel - 1) + " before it");
    if (NeededItemAmount < 1 && count(BeautifyLevel + 1) > 0)
        throw std::runtime_error("it needs a NeededItemAmount, or nobody gets to the next level");
}

}  // namespace game
