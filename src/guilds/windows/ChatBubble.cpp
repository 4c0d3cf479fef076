#include "guilds/windows/ChatBubble.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(ChatBubble);

void ChatBubble::Fit() {
    constexpr float Gap = 24, TimeLine = 36, Sign = 64;  // of owner or moderator, behind the name
    Area& words = *_textMessage->Object().Area();
    words.SetSize({_widest, 0});
    const TextLayout& layout = _textMessage->Layout();
    Vector2 size = layout.Size;
    const float time = _textSendDate->PreferredSize().x;
    const float end = layout.PlaceBefore(layout.Letters.size()).x + Gap + time;
    if (end <= _widest && !layout.FromRight) {
        size.x = std::max(size.x, end);
    } else {
        size.y += TimeLine;
    }
    size.x = std::max({size.x, time, _textUserName ? FitName(_widest - Sign) + Sign : 0});
    size = {std::ceil(size.x), std::ceil(size.y)};
    words.SetSize(size);
    _bubble->SetSize(size + _margin);
    Area& line = Need<Area>();
    line.SetSize({line.Size().x, std::max(_lowest, size.y + _margin.y)});
}

float ChatBubble::FitName(float widest) {
    Area& name = *_textUserName->Object().Area();
    name.SetSize({widest, name.Size().y});
    name.SetSize({std::ceil(_textUserName->PreferredSize().x), name.Size().y});
    return name.Size().x;
}

}  // namespace game
