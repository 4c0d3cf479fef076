#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

class BasePopup;
class IEvent;
class StartsRun;

/// A button of a test scene that opens the window of the race. For that the race begins at any time of the
/// year, with an album half full and something to spend; its first page has buttons for developers, too.
class OpensRace : public Component {
 public:
    void Created() override;

 private:
    void Open();
    void FillAlbum(const IEvent& event);
    void AddButtons(BasePopup& popup);

    Optional<StartsRun> _run;  // ends first
    Template<SceneObject> _developerButtons;
    BOOST_DESCRIBE_CLASS(OpensRace, (Component), (), (), (_run, _developerButtons))
};

}  // namespace game
