#pragma once

#include "story/scenes/Cutscene.h"

namespace game {

struct BeautifyObjectData;
struct EventSkinTemplate;

/// The scene in which friends pull the cover off a landmark that has dressed up for a season. It is one for
/// all landmarks: it goes to where they stand, and is as large as they are. One after another, it shows all
/// that the player hasn't seen yet, also what the end of a game has cut off.
class UnveilingScene : public Cutscene {
 public:
    Routine StartCutscene(CutsceneBindings bindings) override;

 private:
    Routine Unveil(Shared<const EventSkinTemplate> season, Shared<const BeautifyObjectData> landmark,
                   CutsceneBindings bindings);

    float _width = 4, _zoom = 20;  // of a landmark for which it fits as it is, and how far that is seen from
    Ref<SceneObject> _cover;       // as large as a landmark when it is one cell wide and high
    Ref<SceneObject> _petals;      // those of the season fall there
    Ref<SceneObject> _finale;      // only at the last landmark
    BOOST_DESCRIBE_CLASS(UnveilingScene, (Cutscene), (), (), (_width, _zoom, _cover, _petals, _finale))
};

}  // namespace game
