#pragma once

#include "engine/scene/Component.h"
#include "merge/objects/GridObject.h"

namespace game {

class BaseEffect;

/// What the player sees of a board object, and can take hold of. `MergeGridService` makes it when the object
/// comes onto the board; from then on it follows the object by itself: it glides to its cell and shows what
/// has become of it.
///
/// What is nearer to the camera covers the rest, parts of a view as well as whole ones.
class GridObjectViewModel : public Component {
 public:
    /// Called once.
    void Show(Shared<game::GridObject> object);
    /// The object has left the board. The view shrinks away.
    virtual void Leave();
    /// Is not seen until its icon has flown to its cell, or something else happens to the object.
    void ArriveWith(BaseEffect& flight);
    void EndFlight();
    /// A finger has carried it here from beyond the board, and lets go of it at that place.
    virtual void LandFrom(Vector3 /*finger*/) {}
    /// It can't stay where it was dropped, and says so before it glides to the cell that it gets next.
    virtual void Refuse() { _hesitation = 0.3; }
    /// No finger gets hold of it any more.
    virtual void Withdraw() {}

    /// Its last one, once it is leaving.
    const Shared<game::GridObject>& GridObject() const { return _gridObject; }
    /// The part that grows and shrinks when things merge; the rest stays in its cell.
    SceneObject& Picture() const { return *_picture; }

 protected:
    /// Shows the object as it is now.
    virtual void Refresh() { GlideToCell(); }
    void GlideToCell();

 private:
    Ref<SceneObject> _picture;
    BOOST_DESCRIBE_CLASS(GridObjectViewModel, (Component), (), (), (_picture))

    Shared<game::GridObject> _gridObject;
    Ref<BaseEffect> _flight;
    double _hesitation = 0;                          // seconds before it glides
    std::optional<Vector2Int> _currentGridPosition;  // the cell that it is in, or on its way to
};

}  // namespace game
