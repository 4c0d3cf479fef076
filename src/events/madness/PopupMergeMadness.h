#pragma once

#include "events/madness/EventMergeMadness.h"
#include "ui/popup/PageManner.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class ScrollView;
class Slider;
class Text;
}  // namespace engine

namespace game {

class MergeMadnessLadder;

struct PopupDataMergeMadness {
    PopupType Type = PopupType::NonStackable;
    Ref<EventMergeMadness> Event;
    bool HasClimbed = false;  // a step has just been reached
};

/// The merge rush on the whole screen: the ladder with all that it gives, how far the player is, and how long
/// it lasts. Its button leads to the board.
class PopupMergeMadness : public Popup<PopupDataMergeMadness> {
 public:
    PopupManner Manner() const override { return PageManner(); }

 private:
    void Fill() override;
    void ShowTimeLeft();
    void Go();

    Ref<ScrollView> _scrollRect;
    Ref<MergeMadnessLadder> _ladder;
    Ref<SceneObject> _timer;
    Ref<Text> _timerText, _progressBarText;
    Ref<Slider> _progressSlider;
    Ref<Image> _rewardItemImage;
    Ref<Button> _goButton;
    BOOST_DESCRIBE_CLASS(PopupMergeMadness, (BasePopup), (), (),
                         (_scrollRect, _ladder, _timer, _timerText, _progressBarText, _progressSlider,
                          _rewardItemImage, _goButton))
};

}  // namespace game
