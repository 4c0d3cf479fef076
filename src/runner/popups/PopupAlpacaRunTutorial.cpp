#include "runner/popups/PopupAlpacaRunTutorial.h"

#include "engine/describe/Register.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(PopupAlpacaRunTutorial);

void PopupAlpacaRunTutorial::Fill() {
    _tapToContinue->SetActive(!Data().EnableTestRun);
    _testRunButton->SetActive(Data().EnableTestRun);
    _testRunButton->OnClicked.Add(this, &PopupAlpacaRunTutorial::StartTestRun);
}

/// Whether the run begins or not: nobody would get out of here otherwise.
void PopupAlpacaRunTutorial::StartTestRun() {
    auto& race = TheRace();
    race.StartRun({.Animal = race.EventData().LastSelectedAnimal, .IsTestRun = true});
    Close();
}

}  // namespace game
