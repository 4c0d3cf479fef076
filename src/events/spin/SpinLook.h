#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "events/spin/SpinKind.h"

namespace game {

/// A part of a machine's popup that is only there while the machine is played that way.
class SpinLook : public Component {
 public:
    SpinKind Kind = SpinKind::Normal;

 private:
    BOOST_DESCRIBE_CLASS(SpinLook, (Component), (Kind), (), ())
};

}  // namespace game
