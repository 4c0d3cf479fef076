#include "engine/ui/TextField.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "engine/draw/Letters.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Area.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER(TextField);

namespace {

std::size_t Next(std::u32string_view text, std::size_t at) {
    std::vector<bool> starts = LetterStarts(text);
    while (at < text.size() && ++at < text.size() && !starts[at]) {
    }
    return at;
}
std::size_t Previous(std::u32string_view text, std::size_t at) {
    std::vector<bool> starts = LetterStarts(text);
    while (at > 0 && !starts[--at]) {
    }
    return at;
}

}  // namespace

void TextField::SetValue(std::string value) {
    _value = std::move(value);
    _place = ToCodePoints(_value).size();
    Show();
}

bool TextField::Covers(Vector3 point) const { return Object().Area() && Object().Area()->Contains(point); }

void TextField::StartTyping() {
    _typing = true;
    _allMarked = !_value.empty();
    _place = ToCodePoints(_value).size();
    _caretSince = App::Clock().RealSeconds();
    Show();
}

void TextField::EndTyping() {
    if (!std::exchange(_typing, false)) return;
    Show();
    OnEdited.Raise(_value);
}

void TextField::Insert(std::string_view typed) {
    if (typed.empty()) return;
    if (std::exchange(_allMarked, false)) SetValue("");
    std::u32string text = ToCodePoints(_value), more = ToCodePoints(typed);
    more.resize(std::min(more.size(), std::max<std::size_t>(_limit, text.size()) - text.size()));
    text.insert(_place, more);
    _place += more.size();
    _value = ToUtf8(text);
    _caretSince = App::Clock().RealSeconds();
}

void TextField::Strike(Pointer::Key key) {
    const bool allMarked = std::exchange(_allMarked, false);
    std::u32string text = ToCodePoints(_value);
    // In a text that is read from the right, the letter to the left is the next one.
    const bool fromRight = _text->Layout().FromRight;
    auto erase = [&](std::size_t from, std::size_t to) {
        if (allMarked) from = 0, to = text.size();
        text.erase(from, to - from);
        _place = from;
        _value = ToUtf8(text);
    };
    switch (key) {
        case Pointer::Key::Backspace:
            erase(Previous(text, _place), _place);
            break;
        case Pointer::Key::Delete:
            erase(_place, Next(text, _place));
            break;
        case Pointer::Key::Left:
            _place = fromRight ? Next(text, _place) : Previous(text, _place);
            break;
        case Pointer::Key::Right:
            _place = fromRight ? Previous(text, _place) : Next(text, _place);
            break;
        case Pointer::Key::Home:
            _place = 0;
            break;
        case Pointer::Key::End:
            _place = text.size();
            break;
        case Pointer::Key::Enter:
        case Pointer::Key::Escape:
            break;
    }
    _caretSince = App::Clock().RealSeconds();
}

void TextField::EveryFrame() {
    if (!_typing) return;
    const Pointer& pointer = App::Pointer();
    std::string before = _value;
    Insert(pointer.Typed());
    for (Pointer::Key key : pointer.Keys()) Strike(key);
    if (pointer.Typed().empty() && pointer.Keys().empty()) {
        ShowCaret();
    } else {
        Show();
    }
    if (_value != before) OnChanged.Raise(_value);
    if (std::ranges::count(pointer.Keys(), Pointer::Key::Enter) > 0) EndTyping();
}

void TextField::Show() {
    if (_placeholder) _placeholder->SetActive(_value.empty() && !_typing);
    ShowWhatFits();
    ShowCaret();
    if (!_mark) return;
    _mark->SetActive(_typing && _allMarked);
    Area& mark = *_mark->Area();
    mark.SetSize({_text->PreferredSize().x, mark.Size().y});
}

/// Takes letters away at the end that is farther from the caret.
void TextField::ShowWhatFits() {
    _text->SetText(_value);
    const std::u32string text = ToCodePoints(_value);
    const std::size_t caret = _typing ? _place : 0;
    const float room = _text->Object().Area()->Bounds().width;
    std::size_t first = 0, end = text.size();
    while (_text->PreferredSize().x > room && Next(text, first) < end) {
        if (caret - first > end - caret) {
            first = Next(text, first);
        } else {
            end = Previous(text, end);
        }
        _text->SetText(ToUtf8(std::u32string_view(text).substr(first, end - first)));
    }
    if (!_caret) return;
    Area& line = *_caret->Area();
    line.SetAnchoredPosition({_text->Layout().PlaceBefore(caret - first).x, line.AnchoredPosition().y});
}

void TextField::ShowCaret() {
    const double since = App::Clock().RealSeconds() - _caretSince;
    if (_caret) _caret->SetActive(_typing && std::fmod(since, 1.0) < 0.5);
}

}  // namespace engine
