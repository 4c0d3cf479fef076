#pragma once

#include "core/services/Service.h"
#include "engine/base/Vector.h"

namespace engine {
class Camera;
}

namespace game {

/// Fits the merge board between the bars at the top and the bottom of the screen. The interface is seen from
/// the same place, so that things fly from the board to a counter without a change of coordinates.
class MergeCameraService : public Service {
 public:
    void SetCameraForGrid(Vector2Int cells);
    engine::Camera& MergeCamera() const { return *_mergeCamera; }
    /// How wide a cell is on the screen, in canvas units.
    float TilemapCellSize() const { return _tilemapCellSize; }

 private:
    Ref<engine::Camera> _mergeCamera, _uiCamera;
    Vector2 _cameraOffset;                           // from the board's middle, in cells
    float _widthOffset = 100, _heightOffset = 1108;  // what the screen needs beside it, in canvas units
    BOOST_DESCRIBE_CLASS(MergeCameraService, (Service), (), (),
                         (_mergeCamera, _uiCamera, _cameraOffset, _widthOffset, _heightOffset))

    float _tilemapCellSize = 0;
};

}  // namespace game
