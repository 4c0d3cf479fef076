#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct GridObjectReward;

/// The card of the next thing that waits for its place on the board, and of how many do. A tap puts it into
/// any free cell, a finger carries it into the one that the player wants. `WaitingRewards` makes it, and
/// answers for what it does.
class GridObjectRewardViewModel : public Component, public virtual IDragTarget {
 public:
    void Show(const Shared<GridObjectReward>& reward, const Sprite& sprite, std::int32_t waiting);
    /// It is in the player's hand. This ends with the touch, or when something comes between: a popup, a
    /// scene, the way to the park.
    bool IsHeld() const { return _isHeld; }

    void Created() override;
    void Deactivated() override { PutBack(); }

    bool TakesDrag(Vector2) const override { return true; }
    void StartDrag(const Touch& touch) override;
    void Drag(const Touch& touch) override;
    void EndDrag(const Touch& touch) override;

 private:
    void PutBack();

    Ref<Image> _icon;
    Ref<SceneObject> _badge;
    Ref<Text> _count;
    BOOST_DESCRIBE_CLASS(GridObjectRewardViewModel, (Component), (), (), (_icon, _badge, _count))

    Shared<GridObjectReward> _reward;
    bool _isHeld = false;
};

}  // namespace game
