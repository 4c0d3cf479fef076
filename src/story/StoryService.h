#pragma once

#include <string>
#include <vector>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "story/dialogues/StoryDialogue.h"
#include "story/StoryCharacter.h"
#include "ui/popup/Turn.h"

namespace game {

/// Which dialogues the player has seen, and which are to follow.
struct StoryServiceSaveData {
    std::vector<std::string> TriggeredStoryDialogues;  // in the order in which they were seen
    std::vector<std::string> StoryQueue;               // its first one may be on the screen
    BOOST_DESCRIBE_CLASS(StoryServiceSaveData, (), (TriggeredStoryDialogues, StoryQueue), (), ())
};

/// Tells the park's stories: dialogues between its people, each of them once, when something has been counted
/// so often or when somebody asks for it. They wait for each other, and until the player has eyes for them:
/// for open popups, tutorials, scenes and the start of the game, and for fingers that are at work. What is
/// due when a popup or a scene ends goes on from there at once. What is due with a building comes before the
/// next one: the park's markers stay away until then. A dialogue that the end of the game cuts off is the
/// first one of the next game.
class StoryService : public PreloadingService {
 public:
    Signal<const std::string& /*identifier*/> OnStoryTriggered, OnStorySeen;

    /// Everybody whom the player may meet, by name.
    const Map<std::string, Shared<const StoryCharacter>>& StoryCharacters() const { return _storyCharacters; }
    const Map<std::string, Shared<const StoryDialogue>>& StoryDialogues() const { return _storyDialogues; }
    const std::vector<std::string>& TriggeredStoryDialogues() const {
        return _progress.TriggeredStoryDialogues;
    }

    /// Shows the dialogue as soon as possible, unless the player knows it.
    void TriggerStory(const std::string& identifier);
    /// One is on the screen.
    bool StoryActive() const { return !_shown.empty(); }
    /// One that begins by itself is due.
    bool IsStoryReady() const;

    InitializePriority Priority() const override { return InitializePriority::Init; }
    void AllRegistered() override;
    void AllInitialized() override;
    void LateInFrame() override;

 private:
    Routine Load() override;
    void CharacterLoaded(Shared<const StoryCharacter> character);
    void DialogueLoaded(Shared<const StoryDialogue> dialogue);

    void StatisticUpdated(const std::string& name, std::int32_t amount);
    void PopupClosed();
    bool IsDue() const;
    void ShowNext();
    void Show(const Shared<const StoryDialogue>& dialogue);
    void EndIfClosed();
    void StorySeen(std::string identifier);

    std::vector<std::string> _preloadLabelsCharacter{"characters"}, _preloadLabelsStory;
    BOOST_DESCRIBE_CLASS(StoryService, (PreloadingService), (), (),
                         (_preloadLabelsCharacter, _preloadLabelsStory))

    Map<std::string, Shared<const StoryCharacter>> _storyCharacters;
    Map<std::string, Shared<const StoryDialogue>> _storyDialogues;
    std::vector<Shared<const StoryDialogue>> _unseen;  // in the order of their files
    StoryServiceSaveData _progress;
    Turn _turn;
    double _busyUntil = 0, _atWorkUntil = 0;  // in game time
    std::string _shown;                       // the identifier of the one on the screen
};

}  // namespace game
