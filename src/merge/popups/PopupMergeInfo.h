#pragma once

#include "merge/objects/MergeObjectTemplate.h"
#include "ui/popup/Popup.h"

namespace game {

struct PopupMergeInfoData {
    Shared<const MergeObjectTemplate> MergeObjectToOpen;  // of its line
};

/// Explains a line of the board: all its things, and where the chosen one comes from or what it gives.
class PopupMergeInfo : public Popup<PopupMergeInfoData> {
 private:
    BOOST_DESCRIBE_CLASS(PopupMergeInfo, (BasePopup), (), (), ())
};

}  // namespace game
