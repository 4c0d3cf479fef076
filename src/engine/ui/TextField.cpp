#include "engine/ui/TextField.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/text/Letters.h"
#include "engine/ui/ScrollView.h"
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

/// As much of it as has room, in whole letters.
std::u32string_view Fitting(std::u32string_view text, int room) {
    std::size_t end = 0;
    while (end < text.size()) {
        const std::size_t next = Next(text, end);
        room -= Utf16Length(ToUtf8(text.substr(end, next - end)));
        if (room < 0) break;
        end = next;
    }
    return text.substr(0, end);
}

}  // namespace

void TextField::SetValue(std::string value) {
    _value = std::move(value);
    _place = _typing ? ToCodePoints(_value).size() : 0;
    _allMarked = false;
    Show();
    _window->Show(*_caret);
}

bool TextField::Covers(Vector3 point) const { return Object().Area() && Object().Area()->Contains(point); }

void TextField::StartTyping() {
    const bool isFirstTap = !std::exchange(_typing, true);
    _allMarked = isFirstTap && !_text->Wraps() && !_value.empty();
    if (_allMarked) _place = ToCodePoints(_value).size();
    _caretSince = App::Clock().RealSeconds();
    Show();
}

void TextField::Press(const Touch& touch) {
    if (!_allMarked) {
        const Rect paper = _text->Object().Area()->Bounds();
        const Vector2 point = _text->Object().ToLocal(touch.World).xy() - Vector2{paper.x, paper.y};
        _place = _text->Layout().NearestTo(point);
        Show();
    }
    _window->Show(*_caret);
}

void TextField::EndTyping() {
    if (!std::exchange(_typing, false)) return;
    _allMarked = false;
    if (!_text->Wraps()) _place = 0;  // a name is read from its beginning
    Show();
    if (!_text->Wraps()) _window->Show(*_caret);
    OnEdited.Raise(std::string(_value));
}

void TextField::EveryFrame() {
    for (const Pointer::Stroke& stroke : App::Pointer().Strokes()) {
        if (_typing) Take(stroke);
    }
    Blink();
}

void TextField::Take(const Pointer::Stroke& stroke) {
    const std::string before = _value;
    const auto* key = std::get_if<Pointer::Key>(&stroke);
    if (key) {
        Strike(*key);
    } else {
        Insert(std::get<std::string>(stroke));
    }
    _caretSince = App::Clock().RealSeconds();
    Show();
    _window->Show(*_caret);
    if (_value != before) OnChanged.Raise(std::string(_value));
    if (key && *key == Pointer::Key::Enter) Enter();
    if (key && *key == Pointer::Key::Escape) EndTyping();
}

void TextField::Insert(std::string_view typed) {
    if (typed.empty()) return;
    std::u32string text;
    if (std::exchange(_allMarked, false)) {
        _place = 0;
    } else {
        text = ToCodePoints(_value);
    }
    const std::u32string typedLetters = ToCodePoints(typed);
    const std::u32string_view more = Fitting(typedLetters, _limit - Utf16Length(ToUtf8(text)));
    text.insert(_place, more);
    _place += more.size();
    _value = ToUtf8(text);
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
            return erase(Previous(text, _place), _place);
        case Pointer::Key::Delete:
            return erase(_place, Next(text, _place));
        case Pointer::Key::Left:
            _place = fromRight ? Next(text, _place) : Previous(text, _place);
            return;
        case Pointer::Key::Right:
            _place = fromRight ? Previous(text, _place) : Next(text, _place);
            return;
        case Pointer::Key::Up:
            return MoveToLine(-1);
        case Pointer::Key::Down:
            return MoveToLine(1);
        case Pointer::Key::Home:
            while (_place > 0 && IsOnLine(_place - 1)) --_place;
            return;
        case Pointer::Key::End:
            while (_place < text.size() && IsOnLine(_place + 1)) ++_place;
            return;
        case Pointer::Key::Enter:
        case Pointer::Key::Escape:
            return;
    }
}

/// Whether the caret would stay on its line there.
bool TextField::IsOnLine(std::size_t place) const {
    return _text->Layout().PlaceBefore(place).y == _text->Layout().PlaceBefore(_place).y;
}

void TextField::MoveToLine(int down) {
    const Vector2 lineAway{0, static_cast<float>(-down) * _caret->Size().y};
    _place = _text->Layout().NearestTo(_text->Layout().PlaceBefore(_place) + lineAway);
}

void TextField::Enter() {
    OnEntered.Raise(std::string(_value));
    if (!_goesOn) EndTyping();
}

void TextField::Show() {
    if (_placeholder) _placeholder->SetActive(_value.empty() && !_typing);
    _text->SetText(_value);
    FitPaper();
    Vector2 place = _text->Layout().PlaceBefore(_place);
    // A space at the end of a full line has no room of its own.
    place.x = std::min(place.x, _text->Object().Area()->Size().x - _caret->Size().x);
    _caret->SetAnchoredPosition(place);
    Blink();
    if (!_mark) return;
    _mark->SetActive(_typing && _allMarked);
    Area& mark = *_mark->Area();
    mark.SetSize({_text->PreferredSize().x, mark.Size().y});
}

/// The text's own rectangle is as large as its window, or larger where the text is.
void TextField::FitPaper() {
    Area &paper = *_text->Object().Area(), &own = *Object().Area();
    Vector2 room = _window->Window().Size();
    if (!_text->Wraps()) {
        const float end = std::max(_text->PreferredSize().x, _text->Layout().PlaceBefore(_place).x);
        return paper.SetSize({std::max(room.x, std::ceil(end) + _caret->Size().x), room.y});
    }
    paper.SetSize({room.x, paper.Size().y});
    const float height = std::ceil(_text->PreferredSize().y);
    if (_tallest > 0) {
        if (_lowest == 0) _lowest = own.Size().y;
        const float border = own.Size().y - room.y;
        own.SetSize({own.Size().x, std::clamp(height + border, _lowest, std::max(_lowest, _tallest))});
        room = _window->Window().Size();
    }
    paper.SetSize({room.x, std::max(room.y, height)});
}

void TextField::Blink() {
    const double since = App::Clock().RealSeconds() - _caretSince;
    _caret->Object().SetActive(_typing && std::fmod(since, 1.0) < 0.5);
}

}  // namespace engine
