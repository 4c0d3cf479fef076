#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class CharacterEntry;
struct StoryDialoguePart;

/// One line in a column of bubbles: what somebody says or thinks, in their colour, or a picture.
class DialoguePartView : public Component {
 public:
    void Setup(const StoryDialoguePart& part, const std::string& text);

 private:
    Optional<Image> _imageImage;  // where there is one, there is nobody
    Optional<CharacterEntry> _characterEntry;
    Optional<Text> _text;
    Optional<Image> _speakBorderImage, _thinkBorderImage, _thinkBubble1Image, _thinkBubble2Image;
    BOOST_DESCRIBE_CLASS(DialoguePartView, (Component), (), (),
                         (_imageImage, _characterEntry, _text, _speakBorderImage, _thinkBorderImage,
                          _thinkBubble1Image, _thinkBubble2Image))
};

}  // namespace game
