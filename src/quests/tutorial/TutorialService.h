#pragma once

#include "core/ITutorial.h"
#include "core/services/InitializableService.h"
#include "quests/tutorial/TutorialSave.h"
#include "quests/tutorial/TutorialTemplate.h"

namespace game {

class TutorialStepTemplate;

/// Shows new players the way: plays the tutorials that lie below it in the scene, one at a time, each when it
/// is needed and where it belongs. `TutorialHUD` is what the player sees of it. Nobody sees a tutorial twice;
/// one that was interrupted goes on with the step that was under way, unless its template says otherwise.
class TutorialService : public InitializableService, public virtual ITutorial {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// Where the player is, until the frame after its end. One that waits in the other room shows them
    /// nothing.
    bool TutorialCurrentlyActive() const override;
    bool IsTutorialActive(const std::string& identifier) const override {
        return _activeTutorial && _activeTutorial->TutorialId() == identifier;
    }
    TutorialTemplate* ActiveTutorial() const { return _activeTutorial.Get(); }

    void AllRegistered() override;
    void AllInitialized() override { StartRoutine(Begin()); }

 private:
    Routine Begin();
    bool IsFinished(const TutorialTemplate& tutorial) const;
    void StartNext();
    Routine Play(Ref<TutorialTemplate> tutorial);
    Routine Play(Ref<TutorialStepTemplate> step);
    std::vector<Ref<TutorialStepTemplate>> StepsAhead(const TutorialTemplate& tutorial) const;
    void Remember(const TutorialTemplate& tutorial, std::int32_t step);
    void Finish(TutorialTemplate& tutorial);

    BOOST_DESCRIBE_CLASS(TutorialService, (InitializableService), (), (), ())

    TutorialSave _tutorialSave;
    std::vector<Ref<TutorialTemplate>> _tutorials;  // that are still ahead
    Ref<TutorialTemplate> _activeTutorial;
};

}  // namespace game
