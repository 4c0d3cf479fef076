#pragma once

#include "engine/scene/Template.h"
#include "ui/popup/Popup.h"

namespace engine {
class ScrollView;
class Text;
}  // namespace engine

namespace game {

class BeautifyObjectSkin;
class BeautifySkinElement;
class PriceDisplay;

struct UnlockBeautifyObjectSkinPopupData {
    Ref<game::BeautifyObjectSkin> BeautifyObjectSkin;
};

/// The looks of a park object, which is seen above them. One that the player doesn't own yet is tried on, and
/// can be bought while it is. As soon as the popup begins to go, the object has its chosen look again.
class PopupUnlockBeautifyObjectSkin : public Popup<UnlockBeautifyObjectSkinPopupData> {
 public:
    PopupManner Manner() const override {
        return {.OpenClip = "Sheet_Open",
                .CloseClip = "Sheet_CloseWithPurse",
                .ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup}}};
    }

 private:
    void Fill() override;
    void AddElements();
    void Refresh();
    void Unlock();
    void Leave();

    Ref<Text> _titleText;
    Ref<Button> _closeButtonOverlay;  // the park that is seen beside the sheet
    Ref<Button> _unlockButton;
    Ref<PriceDisplay> _unlockButtonPrice;
    Ref<SceneObject> _hint;  // in the place of the button, while one of the player's own is seen
    Ref<ScrollView> _scrollRect;
    Ref<SceneObject> _skinElementParent;
    Template<BeautifySkinElement> _skinElementPrefab;
    BOOST_DESCRIBE_CLASS(PopupUnlockBeautifyObjectSkin, (BasePopup), (), (),
                         (_titleText, _closeButtonOverlay, _unlockButton, _unlockButtonPrice, _hint,
                          _scrollRect, _skinElementParent, _skinElementPrefab))
};

}  // namespace game
