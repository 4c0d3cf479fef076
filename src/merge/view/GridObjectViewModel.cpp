#include "merge/view/GridObjectViewModel.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "merge/board/MergeGridService.h"
#include "ui/effects/BaseEffect.h"

namespace game {

REGISTER(GridObjectViewModel);

void GridObjectViewModel::Show(Shared<game::GridObject> object) {
    _gridObject = std::move(object);
    _gridObject->_view = this;
    _gridObject->OnGridObjectUpdated.Add(this, &GridObjectViewModel::Refresh);
    Refresh();
}

void GridObjectViewModel::Leave() {
    EndFlight();
    Withdraw();
    _gridObject->OnGridObjectUpdated.Remove(this, &GridObjectViewModel::Refresh);
    _gridObject->_view = nullptr;
    StopTweens(_picture);
    Tween(_picture).Scale(0, 0.12).OnComplete({this, [this] { Object().Destroy(); }});
}

void GridObjectViewModel::ArriveWith(BaseEffect& flight) {
    _flight = flight;
    SetActive(false);
}

void GridObjectViewModel::EndFlight() {
    if (!_flight) return;
    _flight->End();
    SetActive(true);
}

void GridObjectViewModel::GlideToCell() {
    auto cell = _gridObject->GridPosition();
    if (!cell) return;
    if (_currentGridPosition && cell != _currentGridPosition) EndFlight();
    Vector3 place = MergeGridService::GetCellWorldPosition(*cell);
    StopTweens(*this);
    const double hesitation = std::exchange(_hesitation, 0);
    if (!_currentGridPosition || !TakesPart()) {
        Object().SetPosition(place);
    } else if (cell == _currentGridPosition) {
        Tween(*this).Wait(std::max(0.1, hesitation)).Move(place, 0.15);
    } else {
        Tween(*this).Wait(hesitation).Move(place, 0.25);
    }
    _currentGridPosition = cell;
}

}  // namespace game
