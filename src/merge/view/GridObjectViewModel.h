#pragma once

#include "engine/scene/Component.h"
#include "merge/objects/GridObject.h"

namespace game {

/// What the player sees of a board object, and can take hold of. `MergeGridService` makes it when the object
/// comes onto the board; from then on it follows the object by itself: it glides to its cell, shows what has
/// become of it, and goes when the object does.
class GridObjectViewModel : public Component {
 public:
    /// With none it is gone at the end of the frame.
    void Show(Shared<game::GridObject> object);
    const Shared<game::GridObject>& GridObject() const { return _gridObject; }
    /// The part that is squeezed, shaken and grown; the rest stays in its cell.
    SceneObject& Picture() const { return *_picture; }

 protected:
    /// Shows the object as it is now.
    virtual void Refresh();

 private:
    void GlideToCell();

    Ref<SceneObject> _picture;
    BOOST_DESCRIBE_CLASS(GridObjectViewModel, (Component), (), (), (_picture))

    Shared<game::GridObject> _gridObject;
    std::optional<Vector2Int> _currentGridPosition;  // the cell that it is in, or on its way to
};

}  // namespace game
