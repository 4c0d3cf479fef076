#pragma once

#include <string>
#include <vector>

#include "core/services/InitializableService.h"
#include "story/comics/ComicData.h"

namespace game {

/// Shows the comics between the chapters, each to its end and only once: the intro when a new player first
/// sees the park, the others when something has been counted. `ComicPopup` plays them. One that closing the
/// game cuts off begins anew.
class ComicService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// To be called whenever the player enters the park.
    void StartIntro();
    /// Nothing happens while another one is shown, nor for one that has been seen.
    void StartComic(const std::string& identifier);

    /// All that there are, the first one first.
    const std::vector<Shared<const ComicData>>& Comics() const { return _comics; }
    /// The one that is shown, or that waits until the player has eyes for it.
    const Shared<const ComicData>& ActiveComicData() const { return _activeComicData; }
    bool IsFinished(const std::string& identifier) const;

    void AllRegistered() override;
    void AllInitialized() override;
    void CheckContent() const;

 private:
    struct ComicServiceSave {
        std::vector<std::string> FinishedComics;
        BOOST_DESCRIBE_CLASS(ComicServiceSave, (), (FinishedComics), (), ())
    };

    Shared<const ComicData> Find(const std::string& identifier) const;
    void CheckForUnlockedComic();
    Routine ShowInTurn();
    void Show();
    void ComicClosed();

    std::vector<Shared<const ComicData>> _comics;
    BOOST_DESCRIBE_CLASS(ComicService, (InitializableService), (), (), (_comics))

    ComicServiceSave _save;
    Shared<const ComicData> _activeComicData;
};

}  // namespace game
