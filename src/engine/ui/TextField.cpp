#include "engine/ui/TextField.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Area.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER(TextField);

namespace {

bool StartsLetter(char byte) { return (byte & 0xC0) != 0x80; }

std::size_t Next(const std::string& text, std::size_t at) {
    while (at < text.size() && !StartsLetter(text[++at])) {
    }
    return std::min(at, text.size());
}
std::size_t Previous(const std::string& text, std::size_t at) {
    while (at > 0 && !StartsLetter(text[--at])) {
    }
    return at;
}
std::size_t Letters(std::string_view text) { return std::count_if(text.begin(), text.end(), StartsLetter); }

}  // namespace

void TextField::SetValue(std::string value) {
    _value = std::move(value);
    _caret = _value.size();
    Show();
}

bool TextField::Covers(Vector3 point) const { return Object().Area() && Object().Area()->Contains(point); }

void TextField::StartTyping() {
    _typing = true;
    _allMarked = !_value.empty();
    _caret = _value.size();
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
    for (std::size_t i = 0; i < typed.size();) {
        std::size_t end = i + 1;
        while (end < typed.size() && !StartsLetter(typed[end])) ++end;
        if (Letters(_value) >= static_cast<std::size_t>(std::max(0, _limit))) return;
        _value.insert(_caret, typed.substr(i, end - i));
        _caret += end - i;
        i = end;
    }
}

void TextField::Strike(Pointer::Key key) {
    const bool allMarked = std::exchange(_allMarked, false);
    switch (key) {
        case Pointer::Key::Backspace: {
            std::size_t from = allMarked ? 0 : Previous(_value, _caret);
            _value.erase(from, _caret - from);
            _caret = from;
            break;
        }
        case Pointer::Key::Delete:
            if (allMarked) _caret = 0;
            _value.erase(_caret, allMarked ? _value.size() : Next(_value, _caret) - _caret);
            break;
        case Pointer::Key::Left:
            _caret = Previous(_value, _caret);
            break;
        case Pointer::Key::Right:
            _caret = Next(_value, _caret);
            break;
        case Pointer::Key::Home:
            _caret = 0;
            break;
        case Pointer::Key::End:
            _caret = _value.size();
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
    Show();
    if (_value != before) OnChanged.Raise(_value);
    if (std::ranges::count(pointer.Keys(), Pointer::Key::Enter) > 0) EndTyping();
}

void TextField::Show() {
    double since = App::Clock().RealSeconds() - _caretSince;
    bool caret = _typing && std::fmod(since, 1.0) < 0.5;
    if (_placeholder) _placeholder->SetActive(_value.empty() && !_typing);
    std::string shown = _value;
    // A thin space holds the caret's place while it is dark, so that the letters stand still.
    if (_typing) shown.insert(_caret, caret ? "|" : "\u2006");
    ShowWhatFits(std::move(shown), _typing ? _caret : 0);
    if (!_mark) return;
    _mark->SetActive(_typing && _allMarked);
    Area& mark = *_mark->Area();
    mark.SetSize({_text->PreferredSize().x, mark.Size().y});
}

/// Takes letters away at the end that is farther from the caret.
void TextField::ShowWhatFits(std::string line, std::size_t caret) {
    _text->SetText(line);
    const float room = _text->Object().Area()->Bounds().width;
    while (_text->PreferredSize().x > room && Letters(line) > 1) {
        if (caret > line.size() - caret) {
            const std::size_t first = Next(line, 0);
            line.erase(0, first);
            caret -= first;
        } else {
            line.erase(Previous(line, line.size()));
        }
        _text->SetText(line);
    }
}

}  // namespace engine
