#pragma once

#include "core/services/Service.h"
#include "engine/base/Vector.h"

namespace engine {
class Area;
class Camera;
class SpriteRenderer;
}  // namespace engine

namespace game {

/// Fits a merge board of any size onto the screen, and its frame and the bars above and below it to the
/// board. The interface is seen from the same place, so that things fly from the board to a counter without a
/// change of coordinates.
class MergeCameraService : public Service {
 public:
    void SetCameraForGrid(Vector2Int cells);
    engine::Camera& MergeCamera() const { return *_mergeCamera; }
    /// How wide a cell is on the screen, in canvas units.
    float TilemapCellSize() const { return _tilemapCellSize; }

 private:
    Ref<engine::Camera> _mergeCamera, _uiCamera;
    Ref<SpriteRenderer> _boardFrame;
    Ref<Area> _boardBars;                            // holds them at its upper and its lower end
    Vector2 _cameraOffset;                           // from the board's middle, in cells
    float _widthOffset = 100, _heightOffset = 1108;  // what the screen needs beside it, in canvas units
    BOOST_DESCRIBE_CLASS(MergeCameraService, (Service), (), (),
                         (_mergeCamera, _uiCamera, _boardFrame, _boardBars, _cameraOffset, _widthOffset,
                          _heightOffset))

    float _tilemapCellSize = 0;
};

}  // namespace game
