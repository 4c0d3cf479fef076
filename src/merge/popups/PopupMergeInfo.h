#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "merge/objects/MergeObjectTemplate.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class MergeInfoSection;
class MergeObjectPreviewViewModel;

struct PopupMergeInfoData {
    Shared<const MergeObjectTemplate> MergeObjectToOpen;  // of its line
};

/// Explains a line of the board: all its things, and where the chosen one comes from or what it gives. The
/// player knows the thing from then on; what they have never had of the others stays a secret.
///
///     GetService<PopupService>().OpenPopup<PopupMergeInfo>({.MergeObjectToOpen = kind});
class PopupMergeInfo : public Popup<PopupMergeInfoData> {
 public:
    PopupManner Manner() const override {
        return {.ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Merge, CanvasName::Popup}}};
    }

 private:
    void Fill() override;
    void Show(const Shared<const MergeObjectTemplate>& kind);

    Ref<Text> _headerText, _descriptionText;
    Ref<SceneObject> _containerMergeObjects;
    Template<MergeObjectPreviewViewModel> _mergeObjectPrefab;
    Ref<MergeInfoSection> _produces, _nextLevelProduces;
    BOOST_DESCRIBE_CLASS(PopupMergeInfo, (BasePopup), (), (),
                         (_headerText, _descriptionText, _containerMergeObjects, _mergeObjectPrefab,
                          _produces, _nextLevelProduces))

    std::vector<Ref<MergeObjectPreviewViewModel>> _mergeObjects;  // the line
};

}  // namespace game
