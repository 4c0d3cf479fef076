#pragma once

#include "core/services/Service.h"

namespace game {

/// Lets garbage gather in the park while players are away.
class GarbageService : public Service {
 public:
    /// A piece has been cleaned up there: that brings visitors sooner.
    Signal<Vector3> OnGarbageCleaned;

 private:
    BOOST_DESCRIBE_CLASS(GarbageService, (Service), (), (), ())
};

}  // namespace game
