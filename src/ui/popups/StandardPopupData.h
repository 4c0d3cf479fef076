#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "engine/paint/Picture.h"
#include "ui/popup/Popup.h"

namespace game {

/// A message to the player, for `PopupStandard` and `PopupServerInfo`.
struct StandardPopupData {
    PopupType Type = PopupType::Default;
    std::string TextTitle, TextDescription;
    std::string TextButton;
    Sprite AdditionalImageSprite;
    /// There is no button without it. It decides whether the popup closes; often that is all:
    /// `.OnButtonClicked = {this, ClosePopup}`.
    Callback<BasePopup&> OnButtonClicked;
};

inline void ClosePopup(BasePopup& popup) { popup.Close(); }

/// What most messages are: there is nothing to do but to read it and to close it with "OK".
StandardPopupData OkMessage(std::string title, std::string text, Sprite picture = {});

}  // namespace game
