#pragma once

#include <vector>

#include "park/data/BiomeType.h"
#include "ui/popup/Popup.h"

namespace game {

class WorldMapBiomeViewModel;

/// The world map, on the whole screen. A tap on a biome that the player may enter begins the journey; a tap
/// on the one in which they are leads back to it. Its prefab has a `WorldMapBiomeViewModel` for each biome.
class PopupWorldMap : public Popup<> {
 public:
    PopupManner Manner() const override;
    void CheckContent() const;

 private:
    void Fill() override;
    Routine Opening() override;
    Routine Closing() override;

    void Choose(game::BiomeType biome);
    Routine Travel(game::BiomeType biome);
    Routine MarkWhereThePlayerIs();
    void Mark(game::BiomeType biome);

    BOOST_DESCRIBE_CLASS(PopupWorldMap, (BasePopup), (), (), ())

    std::vector<Ref<WorldMapBiomeViewModel>> _biomes;
    RoutineHandle _marking;
};

}  // namespace game
