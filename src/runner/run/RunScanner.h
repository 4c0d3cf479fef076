#pragma once

#include <vector>

#include "runner/event/ItemRarity.h"
#include "runner/run/AlpacaRunScannerDisplay.h"

namespace game {

class CollectibleScript;

/// The Scanner booster: a pointer over the runner leads to the next rare find. Without the booster it does
/// nothing.
class RunScanner : public Component {
 public:
    void Begin();
    void End();

    bool IsRarityScannerRarity(ItemRarity rarity) const { return rarity >= _boosterTrackerMinRarity; }
    void AddScannerItem(CollectibleScript& item);

 private:
    void ScanForNextItem();

    ItemRarity _boosterTrackerMinRarity = ItemRarity::Star3;
    BOOST_DESCRIBE_CLASS(RunScanner, (Component), (), (), (_boosterTrackerMinRarity))

    std::vector<Ref<CollectibleScript>> _spawnedScannerItems;
    Ref<AlpacaRunScannerDisplay> _scannerDisplay;
};

}  // namespace game
