#pragma once

#include <string>

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// Dialogues between the characters of the park.
class StoryService : public InitializableService, public virtual IInitializationProgressService {
 public:
    Signal<const std::string& /*identifier*/> OnStoryTriggered, OnStorySeen;

    bool StoryActive() const { return false; }

    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(StoryService, (InitializableService), (), (), ())
};

}  // namespace game
