#include "merge/input/MergeCameraService.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"

namespace game {

REGISTER(MergeCameraService);

void MergeCameraService::SetCameraForGrid(Vector2Int cells) {
    float width = static_cast<float>(cells.x), height = static_cast<float>(cells.y);
    _tilemapCellSize =
        std::min((ScreenSize.x - _widthOffset) / width, (ScreenSize.y - _heightOffset) / height);
    _mergeCamera->SetOrthographicSize(ScreenSize.y / 2 / _tilemapCellSize);
    // Cells count from 1, to the right and downwards.
    Vector3 middle{(width + 1) / 2 + _cameraOffset.x, -(height + 1) / 2 + _cameraOffset.y,
                   _mergeCamera->Position().z};
    _mergeCamera->Object().SetPosition(middle);
    OnCameraUpdated.RaiseGuarded();
}

}  // namespace game
