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

    /// What the player carries beyond the board, where the interface would cover it: it is seen again over
    /// that. None when there is no such thing.
    void ShowCarried(const SpriteRenderer* thing);

    void Created() override;

 private:
    Ref<MergeGridHeaderWidget> _headerWidget;
    Ref<MergeGridInfoWidget> _infoWidget;
    Ref<Button> _buttonBeautify, _mergeInventoryButton;
    Ref<Image> _carriedThing;
    BOOST_DESCRIBE_CLASS(MergeGridHUD, (Hud), (), (),
                         (_headerWidget, _infoWidget, _buttonBeautify, _mergeInventoryButton, _carriedThing))
};

}  // namespace game
