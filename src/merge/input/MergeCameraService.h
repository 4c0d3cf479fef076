#pragma once

#include "core/services/Service.h"

namespace game {

/// Holds the merge board in view.
class MergeCameraService : public Service {
 private:
    BOOST_DESCRIBE_CLASS(MergeCameraService, (Service), (), (), ())
};

}  // namespace game
