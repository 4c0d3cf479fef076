#pragma once

#include <string>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "story/StoryCharacter.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Dialogues between the characters of the park.
class StoryService : public PreloadingService {
 public:
    Signal<const std::string& /*identifier*/> OnStoryTriggered, OnStorySeen;

    /// Everybody whom the player may meet, by name.
    const Map<std::string, Shared<const StoryCharacter>>& StoryCharacters() const { return _storyCharacters; }

    bool StoryActive() const { return bool(_screen); }
    void SetStoryActive(bool is);

    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    Routine Load() override;
    void CharacterLoaded(Shared<const StoryCharacter> character);

    std::vector<std::string> _preloadLabelsCharacter{"characters"};
    BOOST_DESCRIBE_CLASS(StoryService, (PreloadingService), (), (), (_preloadLabelsCharacter))

    Map<std::string, Shared<const StoryCharacter>> _storyCharacters;
    ScreenClaim _screen;
};

}  // namespace game
