#pragma once

#include "merge/objects/GridObject.h"

namespace game {

/// A bush that fills its cell for good.
class BlockerObject : public GridObject {
    BOOST_DESCRIBE_CLASS(BlockerObject, (GridObject), (), (), ())
};

}  // namespace game
