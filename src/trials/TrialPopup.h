#pragma once

#include <string>

#include "ui/popup/Popup.h"

namespace game {

struct TrialPopupData {
    PopupType Type = PopupType::Default;
    Callback<BasePopup&> OnFill;
    bool HidesCanvases = false;
};

/// A popup that does while it opens what a test wants of it, and raises a statistic if its prefab names one.
class TrialPopup : public Popup<TrialPopupData> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;

    std::string _raises;
    BOOST_DESCRIBE_CLASS(TrialPopup, (BasePopup), (), (), (_raises))
};

}  // namespace game
