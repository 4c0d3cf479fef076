#pragma once

#include "ui/popup/Popup.h"

namespace game {

struct PopupDataAlpacaRunTutorial {
    bool EnableTestRun = false;
};

/// Explains the run in three pictures. A tap anywhere closes it. With a test run it is there for whoever
/// comes for the first time: its only way out is a run with the animal chosen last, which is just for
/// practice.
class PopupAlpacaRunTutorial : public Popup<PopupDataAlpacaRunTutorial> {
 public:
    PopupManner Manner() const override { return {.OpenClip = "RunTutorial_Open"}; }

 private:
    void Fill() override;
    void StartTestRun();

    Ref<SceneObject> _tapToContinue;
    Ref<Button> _testRunButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunTutorial, (BasePopup), (), (), (_tapToContinue, _testRunButton))
};

}  // namespace game
