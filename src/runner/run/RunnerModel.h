#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class AnimalModel;
class HoofDust;

/// How the runner looks: the animal as the player has dressed it, and what it does. It gallops with three
/// hops a second, nose down and up, turns a little to where it is steered, flinches when it is hit, and jumps
/// for joy at the end of a good run. The sound of a hoof is the clip of the source on its object. Only looks;
/// where the runner is, `PlayerController` knows.
class RunnerModel : public Component {
 public:
    void Show(const std::string& animal);
    void SetRunning(bool running);
    /// It goes to the right that fast, in units a second.
    void Lean(float speed);
    /// It blinks for so long.
    void Flinch(float seconds);
    void Cheer() { _cheers = true; }

    void EveryFrame() override;

 private:
    void Hop();

    Ref<HoofDust> _hoofDust;
    BOOST_DESCRIBE_CLASS(RunnerModel, (Component), (), (), (_hoofDust))

    Ref<AnimalModel> _model;
    float _pace = 0;    // 1 is a full gallop
    float _stride = 0;  // hops so far
    float _lean = 0, _goal = 0, _blinks = 0, _time = 0;
    bool _running = false, _cheers = false;
};

}  // namespace game
