#include "park/displays/BiomeDisplay.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "park/map/BiomeService.h"
#include "ui/display/DisplayService.h"

namespace game {

REGISTER(BiomeDisplay);
REGISTER(BiomeDisplayHelper);

void BiomeDisplay::Created() {
    _button->OnClicked.Add(this, [this] { GetService<BiomeService>().StartBiomeChange(Data().BiomeType); });
}

void BiomeDisplay::Refresh() {
    _buttonIconImage->SetSprite(GetService<BiomeService>().BiomeData().At(Data().BiomeType)->Icon);
}

void BiomeDisplayHelper::CheckContent() const {
    if (!MadeBiome(_biomeType)->Icon)
        throw std::runtime_error("its place needs an Icon, which the marker shows");
}

void BiomeDisplayHelper::Created() {
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &BiomeDisplayHelper::Check);
    Check();
}

void BiomeDisplayHelper::Check() {
    auto& biomes = GetService<BiomeService>();
    if (_isShown || !biomes.IsUnlocked(*biomes.BiomeData().At(_biomeType))) return;
    _isShown = true;
    GetService<DisplayService>().InitDisplay<BiomeDisplay>(
        {.DisplayTarget = Object(), .GoesWithTarget = true}, {_biomeType});
}

}  // namespace game
