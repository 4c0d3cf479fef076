#pragma once

#include <optional>

#include "engine/scene/Template.h"
#include "park/popups/IStageQuests.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class BeautifyObjectVisual;
class LevelUpRewardEntry;
class PopupUpgradeBeautifyCoinSlider;
class PopupUpgradeBeautifyObjectMission;

struct UpgradeBeautifyPopupData {
    Ref<game::BeautifyObjectVisual> BeautifyObjectVisual;  // the stage
};

/// Shows what a stage of a park object takes and gives, with the object in sight above it. Its button does
/// whatever comes next: it hands in what somebody has asked for, pays and builds, or leads to the board while
/// something is missing. It stays open until the stage is being built.
class PopupUpgradeBeautifyObject : public Popup<UpgradeBeautifyPopupData> {
 public:
    PopupManner Manner() const override {
        return {.OpenClip = "Sheet_Open",
                .CloseClip = "Sheet_Close",
                .ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup}}};
    }

 private:
    void Fill() override;
    Routine LookAtStage();
    void Refresh();
    void ShowPrice();
    void ShowProvider();
    void ShowRewards();
    std::string ButtonText() const;
    bool IsComplete() const;
    bool CanBuild() const;

    void Press();
    void HandIn();
    void Build();

    Ref<Text> _headerText, _neededItemHeaderText, _rewardHeaderText, _buttonText;
    Ref<Button> _button;
    Ref<Image> _buttonIcon, _providerImage;
    Sprite _spriteMerge, _spriteBuild;
    Ref<SceneObject> _contentParent, _rewards, _rewardParent;
    Template<PopupUpgradeBeautifyObjectMission> _contentPrefab;
    Template<PopupUpgradeBeautifyCoinSlider> _coinSliderPrefab;
    Template<LevelUpRewardEntry> _rewardPrefab;
    BOOST_DESCRIBE_CLASS(PopupUpgradeBeautifyObject, (BasePopup), (), (),
                         (_headerText, _neededItemHeaderText, _rewardHeaderText, _buttonText, _button,
                          _buttonIcon, _providerImage, _spriteMerge, _spriteBuild, _contentParent, _rewards,
                          _rewardParent, _contentPrefab, _coinSliderPrefab, _rewardPrefab))

    std::optional<StageQuest> _quest;
    std::string _shownButtonText;  // tells what the button does
};

}  // namespace game
