#pragma once

#include <vector>

#include "animals/feeding/AnimalData.h"
#include "engine/motion/Tween.h"
#include "ui/popup/PageManner.h"
#include "ui/popup/Popup.h"

namespace engine {
class Animator;
class Burst;
class ScrollView;
class Slider;
class Text;
}  // namespace engine

namespace game {

class AnimalLevelBadge;
class AnimalRewardDescription;
class AnimalViewPuzzleEntry;
class AnimalViewRewardEntry;

struct PopupDataAnimalView {
    Shared<const game::AnimalData> AnimalData;
};

/// Visits an animal at its home, on the whole screen. The player feeds it as many pieces as its next level
/// takes: they fly to its mouth one after another, and each counts as it arrives, even if the popup is gone
/// by then. Below are its levels with what they give.
class PopupAnimalView : public Popup<PopupDataAnimalView> {
 public:
    PopupManner Manner() const override { return PageManner(); }

 private:
    void Fill() override;
    Routine Opening() override;
    Routine Closing() override;
    void AddLevels();
    void AddPieces();

    void Select(AnimalViewPuzzleEntry& entry);
    /// Of those that the player has.
    void SelectFavourite();
    /// The same, unless there is more of the one that is selected.
    void SelectWhatIsLeft();
    void Claimed();
    void Refresh();
    void ShowExperience(std::int32_t experience);

    void Feed();
    Routine Feeding(std::int32_t pieces);
    void ThrowPiece();
    void Chew();

    void Fed(const AnimalData& animal);
    void LevelUp(const AnimalData& animal, std::int32_t);
    Routine Celebrate();
    void CountExperience();

    const game::AnimalData& Animal() const { return *Data().AnimalData; }
    /// Swings to the animal's level and the next one.
    void RevealLevel() const;

    Ref<Text> _titleText, _progressText;
    Ref<AnimalLevelBadge> _levelBadge;
    Ref<Slider> _progressSlider;
    Ref<SceneObject> _homeParent, _rewardParent, _puzzleParent;
    Ref<ScrollView> _scrollRect;
    Ref<Button> _useButton;
    Ref<SceneObject> _noFood;  // in the place of the button, where food comes from
    Ref<Burst> _hearts, _confetti;
    Ref<AnimalRewardDescription> _description;
    Template<AnimalViewRewardEntry> _rewardEntryPrefab;
    Template<AnimalViewPuzzleEntry> _puzzleEntryPrefab;
    BOOST_DESCRIBE_CLASS(PopupAnimalView, (BasePopup), (), (),
                         (_titleText, _progressText, _levelBadge, _progressSlider, _homeParent, _rewardParent,
                          _puzzleParent, _scrollRect, _useButton, _noFood, _hearts, _confetti, _description,
                          _rewardEntryPrefab, _puzzleEntryPrefab))

    Ref<AnimalHome> _home;
    Ref<Animator> _figure;
    std::vector<Ref<AnimalViewRewardEntry>> _rewardEntries;  // from level 1 on
    std::vector<Ref<AnimalViewPuzzleEntry>> _puzzleEntries;
    Ref<AnimalViewPuzzleEntry> _selected;
    std::int32_t _shownExperience = 0, _shownNeed = 1;  // which may lag behind, so that one sees them rise
    Tween _counting;
    RoutineHandle _feeding;
};

}  // namespace game
