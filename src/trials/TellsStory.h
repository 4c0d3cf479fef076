#pragma once

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace game {

struct StoryDialogue;

/// A button of a test scene that shows a dialogue, as often as one likes.
class TellsStory : public Component {
 public:
    void Created() override;
    void SetDialogue(Shared<const StoryDialogue> dialogue);

 private:
    OrNone<Shared<const StoryDialogue>> _dialogue;
    BOOST_DESCRIBE_CLASS(TellsStory, (Component), (), (), (_dialogue))
};

/// Fills its object with such buttons, one for each dialogue that there is.
class TellsAllStories : public Component {
 public:
    void Started() override;

 private:
    Template<TellsStory> _button;
    BOOST_DESCRIBE_CLASS(TellsAllStories, (Component), (), (), (_button))
};

}  // namespace game
