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
    for (std::size_t i = 0; i < typed.size();) {
        std::size_t end = i + 1;
        while (end < typed.size() && !StartsLetter(typed[end])) ++end;
        if (Letters(_value) >= static_cast<std::size_t>(std::max(0, _limit))) return;
        _value.insert(_caret, typed.substr(i, end - i));
        _caret += end - i;
        i = end;
    }
}

void TextField::EveryFrame() {
    if (!_typing) return;
    const Pointer& pointer = App::Pointer();
    std::string before = _value;
    bool submitted = false;
    Insert(pointer.Typed());
    for (Pointer::Key key : pointer.Keys()) {
        switch (key) {
            case Pointer::Key::Backspace: {
                std::size_t from = Previous(_value, _caret);
                _value.erase(from, _caret - from);
                _caret = from;
                break;
            }
            case Pointer::Key::Delete:
                _value.erase(_caret, Next(_value, _caret) - _caret);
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
                submitted = true;
                break;
            case Pointer::Key::Escape:
                break;
        }
        _caretSince = App::Clock().RealSeconds();
    }
    Show();
    if (_value != before) OnChanged.Raise(_value);
    if (submitted) EndTyping();
}

void TextField::Show() {
    double since = App::Clock().RealSeconds() - _caretSince;
    bool caret = _typing && std::fmod(since, 1.0) < 0.5;
    if (_placeholder) _placeholder->SetActive(_value.empty() && !_typing);
    std::string shown = _value;
    // A thin space holds the caret's place while it is dark, so that the letters stand still.
    if (_typing) shown.insert(_caret, caret ? "|" : "\u2006");
    _text->SetText(shown);
}

}  // namespace engine
