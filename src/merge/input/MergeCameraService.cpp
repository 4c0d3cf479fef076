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
    // Cells count from 1, to the right and downwards.
    const Vector3 middle{(width + 1) / 2 + _cameraOffset.x, -(height + 1) / 2 + _cameraOffset.y,
                         _mergeCamera->Position().z};
    for (auto& camera : {_mergeCamera, _uiCamera}) {
        camera->SetOrthographicSize(ScreenSize.y / 2 / _tilemapCellSize);
        camera->Object().SetPosition(middle);
    }
}

}  // namespace game
