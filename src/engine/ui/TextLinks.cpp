#include "engine/ui/TextLinks.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER(TextLinks);

std::string TextLinks::LinkAt(Vector3 point) const {
    auto* text = Get<Text>();
    if (!text || !Object().Area()) return "";
    Rect bounds = Object().Area()->Bounds();
    Vector2 place = Object().ToLocal(point).xy() - Vector2{bounds.x, bounds.y};
    for (const TextLayout::Letter& letter : text->Layout().Letters) {
        // A line is a good deal higher than its letters, and so is a finger.
        Rect reach{letter.X, letter.Baseline - letter.Size * 0.35f, letter.Advance, letter.Size * 1.3f};
        if (reach.Contains(place)) return Fonts::ReadMarkup(text->Content()).at(letter.Run).Link;
    }
    return "";
}

bool TextLinks::Covers(Vector3 point) const { return !LinkAt(point).empty(); }

void TextLinks::Press(const Touch& touch) { _pressed = LinkAt(touch.World); }

void TextLinks::Release(const Touch& touch, bool inside) {
    const std::string link = LinkAt(touch.World);  // none, where the finger has trembled off it
    if (inside && (link.empty() || link == _pressed)) OnLinkClicked.Raise(_pressed);
}

}  // namespace engine
