#include "park/data/BiomeData.h"

#include <algorithm>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "park/premium/BeautifyObjectPreviewData.h"

namespace game {

REGISTER(BiomeData);

void BiomeData::CheckContent() const {
    if (MadeBiome(BiomeType).Get() != this)
        throw std::runtime_error("there is another one of the BiomeType " + NameOf(BiomeType));
    if (UnlockStatisticValue > 0 && UnlockStatisticName.empty())
        throw std::runtime_error("without an UnlockStatisticName nobody would ever get there");
    BeautifyObjectPreviewData::CheckNeeded(UnlockStatisticName);
}

Shared<const BiomeData> MadeBiome(BiomeType type) {
    const auto all = App::Content().All<BiomeData>();
    const auto found = std::ranges::find(all, type, [](auto& biome) { return biome->BiomeType; });
    if (found == all.end()) throw std::runtime_error("there is no place of the BiomeType " + NameOf(type));
    return *found;
}

}  // namespace game
