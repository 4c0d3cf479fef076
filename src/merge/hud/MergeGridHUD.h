#pragma once

#include "ui/Hud.h"

namespace engine {
class Button;
class Image;
class SpriteRenderer;
}  // namespace engine

namespace game {

class MergeGridHeaderWidget;
class MergeGridInfoWidget;

/// What lies on the screen around the merge board: above it the row of what is wanted and waits, below it the
/// bar that explains the selected thing, and the buttons to the park and to the storage.
class MergeGridHUD : public Hud {
 public:
    MergeGridHeaderWidget& HeaderWidget() const { return *_headerWidget; }
    MergeGridInfoWidget& InfoWidget() const { return *_infoWidget; }
    /// Leads to the park. What the park gets flies there.
    Button& ButtonBeautify() const { return *_buttonBeautify; }
    /// Opens the storage, and takes things that are dropped on it. Hidden until players need it.
    Button& MergeInventoryButton() const { return *_mergeInventoryButton; }

    /// Beyond the board the interface would cover what the player carries. There it is seen again over that,
    /// also on its way back to the board, or into the storage.
    void FollowCarried(SpriteRenderer& thing);

    void Created() override;
    void LateInFrame() override;

 private:
    Ref<MergeGridHeaderWidget> _headerWidget;
    Ref<MergeGridInfoWidget> _infoWidget;
    Ref<Button> _buttonBeautify, _mergeInventoryButton;
    Ref<Image> _carriedThing;
    BOOST_DESCRIBE_CLASS(MergeGridHUD, (Hud), (), (),
                         (_headerWidget, _infoWidget, _buttonBeautify, _mergeInventoryButton, _carriedThing))

    Ref<SpriteRenderer> _carried;
};

}  // namespace game
