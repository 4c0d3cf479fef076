#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A tutorial as its authors made it, with its steps below it.
class TutorialTemplate : public Component {
 public:
    const std::string& TutorialId() const { return _tutorialId; }

 private:
    std::string _tutorialId;
    BOOST_DESCRIBE_CLASS(TutorialTemplate, (Component), (), (), (_tutorialId))
};

}  // namespace game
