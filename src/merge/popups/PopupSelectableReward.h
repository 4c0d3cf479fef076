#pragma once

#include "engine/scene/Template.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/popups/BoardSheet.h"
#include "ui/popup/Popup.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

struct PopupSelectableRewardData {
    Shared<SelectableRewardObject> Gift;
};

/// What a gift on the board offers. The player takes one of it, or closes the popup and keeps the gift.
class PopupSelectableReward : public Popup<PopupSelectableRewardData> {
 public:
    /// Opens it, unless it is open already.
    static void OpenFor(const Shared<SelectableRewardObject>& gift);

    PopupManner Manner() const override { return BoardSheet(); }

 private:
    void Fill() override;
    void Offer(const Shared<const MergeObjectTemplate>& kind);

    Ref<Text> _title;
    Ref<Image> _itemIcon;
    Ref<SceneObject> _choices;
    Template<Button> _choicePrefab;
    BOOST_DESCRIBE_CLASS(PopupSelectableReward, (BasePopup), (), (),
                         (_title, _itemIcon, _choices, _choicePrefab))
};

}  // namespace game
