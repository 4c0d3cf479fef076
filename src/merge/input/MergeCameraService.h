#pragma once

#include "core/services/Service.h"

namespace engine {
class Camera;
}

namespace game {

/// Holds the merge board in view.
class MergeCameraService : public Service {
 public:
    /// The board is seen from another place, or larger or smaller.
    Signal<> OnCameraUpdated;

    engine::Camera& MergeCamera() const { return *_mergeCamera; }

 private:
    Optional<engine::Camera> _mergeCamera;  // none as long as there is no board
    BOOST_DESCRIBE_CLASS(MergeCameraService, (Service), (), (), (_mergeCamera))
};

}  // namespace game
