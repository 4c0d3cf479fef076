#pragma once

#include "ui/Hud.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

/// Something is being built, or the camera is on its way there: not the moment to lead elsewhere.
bool IsParkBusy();

/// What lies on the screen around the park: the way to the board, and a column of buttons at either side. It
/// knows none of those: each is a prefab in "left" or "right" (content/park/hud.json) whose component says
/// when it is seen and what it opens, such as a `ParkQuestButtons`.
class BeautifyHUD : public Hud {
 public:
    /// Leads to the merge board. What the board gets flies there.
    Button& ButtonMerge() const { return *_buttonMerge; }

    void Created() override;

 private:
    void GoMerging();
    void OpenMap();

    Ref<Button> _buttonMerge, _buttonMap;
    BOOST_DESCRIBE_CLASS(BeautifyHUD, (Hud), (), (), (_buttonMerge, _buttonMap))
};

}  // namespace game
