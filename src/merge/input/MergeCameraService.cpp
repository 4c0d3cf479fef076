#include "merge/input/MergeCameraService.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Area.h"

namespace game {

REGISTER(MergeCameraService);

void MergeCameraService::SetCameraForGrid(Vector2Int cells) {
    const float width = static_cast<float>(cells.x), height = static_cast<float>(cells.y);
    _tilemapCellSize =
        std::min((ScreenSize.x - _widthOffset) / width, (ScreenSize.y - _heightOffset) / height);
    // Cells count from 1, to the right and downwards.
    const Vector2 middle{(width + 1) / 2, -(height + 1) / 2};
    for (auto& camera : {_mergeCamera, _uiCamera}) {
        camera->SetOrthographicSize(ScreenSize.y / 2 / _tilemapCellSize);
        camera->Object().SetPosition(Vector3(middle + _cameraOffset, _mergeCamera->Position().z));
    }
    const float canvasUnit = _mergeCamera->UnitsPerScreenUnit();
    _mergeCamera->Object().SetLocalScale(canvasUnit);  // with the background

    constexpr Vector2 FrameWidth{40, 73};  // of both sides, and of its shadow
    _boardFrame->Object().SetPosition(Vector3(middle, _boardFrame->Position().z));
    _boardFrame->Object().SetLocalScale(canvasUnit);
    _boardFrame->SetSize(Vector2{width, height} * _tilemapCellSize + FrameWidth);
    _boardBars->SetSize({ScreenSize.x, height * _tilemapCellSize + _heightOffset});
}

}  // namespace game
