#pragma once

#include <string>

#include "events/core/EventEntry.h"
#include "events/pass/EventBattlePass.h"

namespace engine {
class Animator;
class Image;
class Slider;
}  // namespace engine

namespace game {

/// What leads to the pass, above the board and beside the park: its host looks over the edge, and jumps for
/// joy while something waits there for the player.
class EventBattlePassViewModel : public EventEntry<EventBattlePass> {
 private:
    void ShowPictures() override;
    std::string Progress() const override;
    std::int32_t CountWaiting() const override { return Shown().CountWaiting(); }
    void ShowWaiting(std::int32_t waiting) override;
    void Refresh() override;
    void ShowNextGift(const BattlePassStep* step);

    Ref<SceneObject> _character;
    Optional<Slider> _progressSlider;
    Optional<Image> _neededIcon, _rewardIcon, _iconImage, _backgroundImage, _trayImage, _fillImage;
    BOOST_DESCRIBE_CLASS(EventBattlePassViewModel, (BaseEventEntry), (), (),
                         (_character, _progressSlider, _neededIcon, _rewardIcon, _iconImage, _backgroundImage,
                          _trayImage, _fillImage))

    Ref<Animator> _figure;
};

}  // namespace game
