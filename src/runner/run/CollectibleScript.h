#pragma once

#include <vector>

#include "engine/motion/Curve.h"
#include "engine/paint/Picture.h"
#include "runner/event/CollectibleItem.h"
#include "runner/run/TriggerBox.h"

namespace engine {
class Group;
class SpriteRenderer;
}  // namespace engine

namespace game {

/// A find that lies on the way: it floats and turns over a disc that tells its stars from afar. When the
/// runner gets to it, it flies into the bag.
class CollectibleScript : public TriggerBox {
 public:
    const Shared<const CollectibleItem>& ItemData() const { return _itemData; }
    void SetItemData(const Shared<const CollectibleItem>& item);

    Kind Is() const override { return Kind::CollectibleItem; }
    void RunnerEntered(PlayerController& runner, double moment) override;

    void EveryFrame() override;

 private:
    void Float();
    void Fly();
    void SetScale(float share);

    Ref<SpriteRenderer> _modelContainer, _disc;
    std::vector<Sprite> _discs;  // from one star to five
    Optional<Group> _around;     // what some hang on, or shine in: it rises and fades when the find is taken
    float _size = 1.6f;          // of the picture's longer side
    float _height = 0.55f;       // over the ground
    // Of its flight: how far it leaves the straight way, up and a little aside, and its size. Both times and
    // sizes go from 0 to 1.
    Curve _collectAnimationCurve, _collectScaleAnimationCurve;
    BOOST_DESCRIBE_CLASS(CollectibleScript, (TriggerBox), (), (),
                         (_modelContainer, _disc, _discs, _around, _size, _height, _collectAnimationCurve,
                          _collectScaleAnimationCurve))

    Shared<const CollectibleItem> _itemData;
    Ref<PlayerController> _target;  // while it flies
    float _phase = 0;
    float _turnsPerSecond = 0;  // to the left or to the right
    float _width = 1;           // as it is seen turned; less than 0 from behind
    float _flown = 0;           // share of its way
    float _side = 1;
    Vector3 _from;
};

}  // namespace game
