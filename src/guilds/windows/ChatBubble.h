#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Area;
class Text;
}  // namespace engine

namespace game {

/// A line of a chat: the bubble around its words is no larger than they need, and their time stands behind
/// the last word where there is room. A chat has hundreds of lines, so each is measured once, when it is
/// filled, and not by layouts in every frame.
class ChatBubble : public Component {
 public:
    /// After its texts have been set.
    void Fit();

 private:
    float FitName(float widest);

    Ref<Area> _bubble;
    Ref<Text> _textMessage, _textSendDate;
    Optional<Text> _textUserName;
    float _widest = 600;  // of the words
    Vector2 _margin;      // by which the bubble is larger
    float _lowest = 0;    // of the whole line
    BOOST_DESCRIBE_CLASS(ChatBubble, (Component), (), (),
                         (_bubble, _textMessage, _textSendDate, _textUserName, _widest, _margin, _lowest))
};

}  // namespace game
