#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace engine {
class Burst;
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

class BattlePassStepRewardEntry;
class EventBattlePass;

/// A step of the pass: its number on the way, and the gifts on either side of it. One with several on a side
/// is as much higher. The one that the player is at also shows how much there is of what it takes.
class BattlePassStepEntry : public Component {
 public:
    /// A gift that is a scene begins.
    Signal<> OnSceneBegins;

    void Setup(EventBattlePass& event, std::int32_t index);
    /// With so much of what it takes.
    void Refresh(std::int32_t heldAmount);
    /// The same, when some of it has just arrived.
    void Receive(std::int32_t heldAmount);
    /// It has just been done.
    void Celebrate();

    bool HasGift() const;
    Vector3 PursePlace() const { return _purse->Position(); }

 private:
    void AddGifts();

    Ref<Text> _progressTitleText, _progressText;
    Ref<Slider> _progressSlider;
    Ref<Image> _progressIcon, _dotImage;
    Ref<SceneObject> _purse, _filledWay, _way, _free, _premium;
    Template<BattlePassStepRewardEntry> _freePrefab, _premiumPrefab;
    Ref<Burst> _sparks;
    Sprite _dotAhead, _dotNext, _dotReached;
    BOOST_DESCRIBE_CLASS(BattlePassStepEntry, (Component), (), (),
                         (_progressTitleText, _progressText, _progressSlider, _progressIcon, _dotImage,
                          _purse, _filledWay, _way, _free, _premium, _freePrefab, _premiumPrefab, _sparks,
                          _dotAhead, _dotNext, _dotReached))

    Ref<EventBattlePass> _event;
    std::int32_t _index = 0;
    std::vector<Ref<BattlePassStepRewardEntry>> _gifts;
};

}  // namespace game
