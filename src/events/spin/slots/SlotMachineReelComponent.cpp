#include "events/spin/slots/SlotMachineReelComponent.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "events/spin/slots/SlotMachineSlotViewModel.h"

namespace game {

REGISTER(SlotMachineReelComponent);

namespace {

constexpr int RowsInSight = 3;
constexpr float RowHeight = 250;
constexpr int None = -1000;

}  // namespace

void SlotMachineReelComponent::Setup(std::vector<Sprite> symbols) {
    _symbols = std::move(symbols);
    _first = _result = 0;
    _lastRow = 0;
    _way = 0;
    _isSpinning = false;
    _rows.assign(_viewModels.size(), None);
    ShowAt(0);
}

void SlotMachineReelComponent::Spin(std::size_t result, bool hesitates) {
    StopTweens(*this);
    _first = _result;
    _result = result;
    const int round = static_cast<int>(_symbols.size()) + 1;
    _lastRow = RowsInSight * round;
    _hesitates = hesitates;
    _way = 0;
    _rows.assign(_viewModels.size(), None);
    _isSpinning = true;
}

void SlotMachineReelComponent::EveryFrame() {
    if (_isSpinning) Run(_speed / RowHeight);
}

void SlotMachineReelComponent::Run(float rows) {
    const float left = static_cast<float>(_lastRow) - _way;
    constexpr float SlowRows = 12, Slowest = 0.12f;
    if (_hesitates) rows *= std::clamp(left / SlowRows, Slowest, 1.0f);
    if (rows < left) return ShowAt(_way += rows);
    _isSpinning = false;
    const auto end = static_cast<float>(_lastRow);
    constexpr float TooFar = 0.14f;
    Tween(*this).Count(end + TooFar, end, 0.3, {this, &SlotMachineReelComponent::ShowAt}, Ease::OutBack);
    ShowAt(end);
}

/// With that row, or a place between two, in the middle.
void SlotMachineReelComponent::ShowAt(float way) {
    const int lowest = static_cast<int>(std::floor(way)) - 1;
    const int count = static_cast<int>(_viewModels.size());
    for (int row = lowest; row < lowest + count; ++row) {
        const auto slot = static_cast<std::size_t>((row + count) % count);
        if (_rows[slot] != row) ShowSlot(slot, row);
        const float above = static_cast<float>(row) - way;
        constexpr float Edge = 1.5f;
        const float bent = std::min(std::abs(above) / Edge, 1.0f);
        auto& object = _viewModels[slot]->Object();
        object.SetLocalPosition({0, above * RowHeight, 0});
        object.SetLocalScale(Vector3(1, 1, 1) + (_distortionVector - Vector3(1, 1, 1)) * bent);
    }
}

void SlotMachineReelComponent::ShowSlot(std::size_t slot, int row) {
    _rows[slot] = row;
    _viewModels[slot]->Show(SymbolOf(row));
}

/// Above and below a result is what follows it among the symbols.
const Sprite& SlotMachineReelComponent::SymbolOf(int row) const {
    const auto near = [&](int middle) { return std::abs(row - middle) <= 1; };
    std::size_t place = static_cast<std::size_t>(row + RowsInSight);
    if (near(0)) place = _first + std::abs(row);
    if (near(_lastRow)) place = _result + std::abs(row - _lastRow);
    return _symbols[place % _symbols.size()];
}

SlotMachineSlotViewModel& SlotMachineReelComponent::Middle() const {
    return *_viewModels[std::ranges::find(_rows, _lastRow) - _rows.begin()];
}

}  // namespace game
