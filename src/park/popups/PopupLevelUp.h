#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class LevelRewards;

struct PopupLevelUpPopupData {
    std::int32_t BeautifyLevel = 0;  // that is reached
};

/// Celebrates the park's next level. The park reaches it as the popup closes, which also gives the rewards.
class PopupLevelUp : public Popup<PopupLevelUpPopupData> {
 public:
    PopupManner Manner() const override {
        return {.OpenClip = "LevelUp_Popup_Open",
                .OpenSeconds = 0.5,
                .ClosedBeforeClip = true,  // the rewards fly to the top bar meanwhile
                .Screen = {.Shows = Canvases{CanvasName::Popup}},
                .Melts = true};
    }
    void Close() override;

 private:
    void Fill() override;
    Routine Opening() override;

    Ref<Text> _headerText;
    Ref<LevelRewards> _rewards;
    Ref<SceneObject> _collectButton;
    BOOST_DESCRIBE_CLASS(PopupLevelUp, (BasePopup), (), (), (_headerText, _rewards, _collectButton))
};

}  // namespace game
