#pragma once

#include <optional>

#include "story/dialogues/BaseStoryPopup.h"

namespace engine {
class Area;
}

namespace game {

class DialoguePartView;

/// A column of speech, thoughts and pictures that grows by one with every tap, wherever that is. After the
/// last one it waits for its close button, so that there is time to look at it all.
class SingleStoryPopup : public BaseStoryPopup {
 private:
    void Fill() override;
    void NextClick();
    void KeepInSight(const Area& latest);

    Ref<Button> _nextButton, _skipButton;
    Ref<SceneObject> _continueText;
    Ref<SceneObject> _ending;  // what is there after the last line
    Ref<SceneObject> _dialoguePartParent;
    Template<DialoguePartView> _dialoguePartPrefabLeft, _dialoguePartPrefabRight, _dialoguePartPrefabImage;
    BOOST_DESCRIBE_CLASS(SingleStoryPopup, (BaseStoryPopup), (), (),
                         (_nextButton, _skipButton, _continueText, _ending, _dialoguePartParent,
                          _dialoguePartPrefabLeft, _dialoguePartPrefabRight, _dialoguePartPrefabImage))

    std::size_t _counter = 0;     // lines that are shown
    std::optional<Vector3> _top;  // where the column stands until it has no more room
};

}  // namespace game
