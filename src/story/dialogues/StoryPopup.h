#pragma once

#include "story/dialogues/BaseStoryPopup.h"

namespace engine {
class Area;
class Image;
class Text;
}  // namespace engine

namespace game {

class StoryPopupCharacterData;

/// Two people above a box of text: who talks stands in the light, who listens steps back. A tap on the box
/// brings the next line, one after the last line closes it.
class StoryPopup : public BaseStoryPopup {
 private:
    void Fill() override;
    void DescriptionButtonClick();
    Routine NextLine();
    void ShowText();
    void ShowCharacters();
    void ShowName(const StoryCharacter& speaker, bool isLeft);
    float ContentHeight() const;

    Ref<Area> _contentParent;
    Ref<Text> _descriptionText, _characterNameText;
    Ref<Image> _characterNameBorderImage;
    Ref<Button> _descriptionButton;
    Ref<StoryPopupCharacterData> _leftCharacter, _rightCharacter;
    float _heightAroundText = 200;
    BOOST_DESCRIBE_CLASS(StoryPopup, (BaseStoryPopup), (), (),
                         (_contentParent, _descriptionText, _characterNameText, _characterNameBorderImage,
                          _descriptionButton, _leftCharacter, _rightCharacter, _heightAroundText))

    std::size_t _index = 0;  // the line that is shown
    RoutineHandle _turning;
};

}  // namespace game
