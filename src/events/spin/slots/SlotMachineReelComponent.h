#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace game {

class SlotMachineSlotViewModel;

/// A reel of the slot machine. It runs through all symbols once, and stops with the result on its middle row.
/// It moves by frames, not by time, so that no symbol is ever skipped.
class SlotMachineReelComponent : public Component {
 public:
    void Setup(std::vector<Sprite> symbols);
    /// A reel that hesitates goes slower and slower.
    void Spin(std::size_t result, bool hesitates);
    bool IsSpinning() const { return _isSpinning; }

    /// Of the symbol on the middle row.
    SlotMachineSlotViewModel& Middle() const;

    void EveryFrame() override;

 private:
    void Run(float rows);
    void ShowAt(float way);
    void ShowSlot(std::size_t slot, int row);
    const Sprite& SymbolOf(int row) const;

    std::vector<Ref<SlotMachineSlotViewModel>> _viewModels;  // one more than there are rows in sight
    float _speed = 75;                                       // canvas units a frame
    Vector3 _distortionVector{0.95f, 0.85f, 1};              // what symbols are scaled to at the reel's edges
    BOOST_DESCRIBE_CLASS(SlotMachineReelComponent, (Component), (), (),
                         (_viewModels, _speed, _distortionVector))

    // Rows are counted from the one that was in the middle when the spin began, upwards.
    std::vector<Sprite> _symbols;
    std::vector<int> _rows;  // that of each slot
    std::size_t _first = 0, _result = 0;
    int _lastRow = 0;
    float _way = 0;
    bool _isSpinning = false, _hesitates = false;
};

}  // namespace game
