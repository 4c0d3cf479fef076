#include "engine/ui/Text.h"

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Area.h"

namespace engine {

REGISTER(TextStyle);
REGISTER(Text);

namespace {

constexpr float StyleColor = -1;  // as alpha: the colour is the style's

}  // namespace

Text::Text() { _color.a = StyleColor; }

void Text::Created() {
    if (_color.a == StyleColor) _color = _style ? _style->Color : engine::Color();
    FitArea();
}

void Text::SetText(std::string text) {
    if (!_markup && text == _text) return;
    _text = std::move(text);
    _markup = false;
    Rewritten();
}

void Text::SetMarkup(std::string markup) {
    if (_markup && markup == _text) return;
    _text = std::move(markup);
    _markup = true;
    Rewritten();
}

void Text::SetStyle(const Shared<const TextStyle>& style) {
    if (style == _style) return;
    _style = style;
    _color = style->Color;
    Rewritten();
}

void Text::FitArea(float widest) {
    Area* area = Object().Area();
    if (_fit == Fit::No || !area) return;
    Vector2 size = area->Size();
    bool byWidth = _fit == Fit::Width;
    // A text of one line has one length; else its height goes by the width that it has.
    if (float width = byWidth ? 0 : size.x; width != _measuredIn) {
        TextStyle style = Style();
        if (byWidth) style.Wrap = style.Shrink = false;
        _measured = Lay(size, style).Size;
        _measuredIn = width;
    }
    if (!byWidth) return area->SetSize({size.x, std::ceil(_measured.y)});
    float width = std::ceil(_measured.x);
    // Broken into lines it may need less than all the room that there is.
    if (width > widest) {
        if (const Vector2 room{widest, size.y}; room != _brokenIn) {
            _brokenWidth = std::ceil(Lay(room, Style()).Size.x);
            _brokenIn = room;
        }
        width = std::min(widest, _brokenWidth);
    }
    area->SetSize({width, size.y});
}

void Text::Rewritten() {
    _laidIn = _brokenIn = {-1, -1};
    _measuredIn = -1;
    _visibleLetters = -1;
    if (_fit != Fit::No && TakesPart()) FitArea();
    Changed();
}

void Text::SetVisibleLetters(int count) {
    _visibleLetters = count;
    Changed();
}

TextStyle Text::Style() const {
    TextStyle style = _style ? *_style : TextStyle();
    style.Size = _size.value_or(style.Size);
    style.Weight = _weight.value_or(style.Weight);
    style.Align = _align.value_or(style.Align);
    style.Rise = _rise.value_or(style.Rise);
    style.Wrap = _wrap.value_or(style.Wrap);
    style.Balance = _balance.value_or(style.Balance);
    style.Shrink = _shrink.value_or(style.Shrink);
    if (_color.a != StyleColor) style.Color = _color.WithAlpha(1);
    return style;
}

const TextLayout& Text::Layout() const {
    Vector2 size = Object().Area() ? Object().Area()->Size() : Vector2();
    if (_laidIn == size && _laidWith == _color.WithAlpha(1)) return _layout;
    _laidIn = size;
    _laidWith = _color.WithAlpha(1);
    _layout = Lay(size, Style());
    return _layout;
}

TextLayout Text::Lay(Vector2 size, const TextStyle& style) const {
    if (_markup) return App::Fonts().Lay(Fonts::ReadMarkup(_text), style, size);
    return App::Fonts().Lay(_cut ? App::Fonts().Shortened(_text, style, size.x) : _text, style, size);
}

void Text::Draw(Drawing& drawing) const {
    Area* area = Object().Area();
    if (!area || _text.empty()) return;
    const TextLayout* shown = &Layout();
    if (_visibleLetters >= 0 && _visibleLetters < static_cast<int>(shown->Letters.size())) {
        _shown = shown->FirstLetters(_visibleLetters);
        shown = &_shown;
    }
    drawing.Text(Object(), area->Bounds(), *shown, Style(), _color.a);
}

}  // namespace engine
