#pragma once

#include <string>

#include "core/services/PreloadingService.h"

namespace game {

/// Dialogues between the characters of the park.
class StoryService : public PreloadingService {
 public:
    Signal<const std::string& /*identifier*/> OnStoryTriggered, OnStorySeen;

    bool StoryActive() const { return _storyActive; }
    void SetStoryActive(bool is) { _storyActive = is; }

    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(StoryService, (PreloadingService), (), (), ())

    bool _storyActive = false;
};

}  // namespace game
