#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "runner/event/AbilityType.h"
#include "ui/widgets/TabPage.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunAnimalSelect;
class AlpacaRunBoosterChoice;
class AlpacaRunStartAbilityButton;
class AlpacaRunStartTrackEvent;
class PriceDisplay;

/// Where a run is set up: the animal, what it can do, and what goes along. Its button starts the run, and
/// sells an attempt where none is left.
class AlpacaRunTabStart : public TabPage {
 public:
    void Created() override;
    void Refresh() override;

 private:
    void MakeAbilityButtons();
    void MakeTrackAndEvent();
    void AddTrackEvent(const std::string& name, const Sprite& icon);
    void OnTracksAndEventsClick(AlpacaRunStartTrackEvent& clicked);
    void OnAnimalChanged();
    void RefreshTimer();
    void ShowAttempts();

    void OnStartClicked();
    void StartRun();

    Ref<Text> _eventTimerText, _attemptsText;
    Ref<Button> _eventTutorialButton, _boosterItemsInfo, _startButton;
    Ref<SceneObject> _startButtonText, _abilityButtonContainer, _trackEventContainer;
    Ref<SceneObject> _diamonds;  // what the player has, where a run costs some
    Ref<PriceDisplay> _startButtonDiamondText;
    Ref<AlpacaRunAnimalSelect> _animals;
    Ref<AlpacaRunBoosterChoice> _boosterItems;
    Template<AlpacaRunStartAbilityButton> _abilityButtonPrefab;
    Template<AlpacaRunStartTrackEvent> _trackEventPrefab;
    BOOST_DESCRIBE_CLASS(AlpacaRunTabStart, (TabPage), (), (),
                         (_eventTimerText, _attemptsText, _eventTutorialButton, _boosterItemsInfo,
                          _startButton, _startButtonText, _abilityButtonContainer, _trackEventContainer,
                          _diamonds, _startButtonDiamondText, _animals, _boosterItems, _abilityButtonPrefab,
                          _trackEventPrefab))

    Map<AbilityType, Ref<AlpacaRunStartAbilityButton>> _abilityButtons;
    std::vector<Ref<AlpacaRunStartTrackEvent>> _tracksAndEvents;
};

}  // namespace game
