#pragma once

#include <string>

#include "core/services/PreloadingService.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Dialogues between the characters of the park.
class StoryService : public PreloadingService {
 public:
    Signal<const std::string& /*identifier*/> OnStoryTriggered, OnStorySeen;

    bool StoryActive() const { return bool(_screen); }
    void SetStoryActive(bool is);

    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(StoryService, (PreloadingService), (), (), ())

    ScreenClaim _screen;
};

}  // namespace game
