#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The comic pages between the chapters.
class ComicService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    void StartIntro() {}

 private:
    BOOST_DESCRIBE_CLASS(ComicService, (InitializableService), (), (), ())
};

}  // namespace game
