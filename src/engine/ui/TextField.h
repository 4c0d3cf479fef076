#pragma once

#include <string>

#include "engine/base/Signal.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

class Area;
class ScrollView;
class Text;

/// A place to type into, from the tap on it until another one is touched. Where its text wraps, it has
/// several lines, and the tap sets the caret; else the first tap marks all of it, so that the first letter
/// begins anew. A longer text scrolls with the caret and under the finger. What a reader takes for one
/// letter, such as an emoji or a letter with its accents, is one here, too.
class TextField : public Component, public virtual IPressable, public virtual ITypeTarget {
 public:
    /// The player has changed it.
    Signal<const std::string&> OnChanged;
    /// Enter was struck.
    Signal<const std::string&> OnEntered;
    /// Typing has ended, by a touch elsewhere, with Escape or, unless it goes on then, with Enter.
    Signal<const std::string&> OnEdited;

    const std::string& Value() const { return _value; }
    void SetValue(std::string value);

    void Created() override { Show(); }
    void Deactivated() override { _typing = false; }
    void EveryFrame() override;
    bool Covers(Vector3 point) const override;
    void Press(const Touch& touch) override;
    void Release(const Touch&, bool) override {}
    void StartTyping() override;
    void EndTyping() override;

 private:
    void Take(const Pointer::Stroke& stroke);
    void Insert(std::string_view typed);
    void Strike(Pointer::Key key);
    bool IsOnLine(std::size_t place) const;
    void MoveToLine(int down);
    void Enter();
    void Show();
    void FitPaper();
    void Blink();

    Ref<ScrollView> _window;  // through which the text is seen
    Ref<Text> _text;
    Ref<Area> _caret;  // stands in the text, held at its lower left corner
    Optional<SceneObject> _placeholder;
    Optional<SceneObject> _mark;  // lies behind the text while all of it is marked
    int _limit = 100;             // as Utf16Length counts
    float _tallest = 0;           // it grows with its text up to this height
    bool _goesOn = false;         // after Enter, as in a chat
    BOOST_DESCRIBE_CLASS(TextField, (Component), (), (),
                         (_window, _text, _caret, _placeholder, _mark, _limit, _tallest, _goesOn))

    std::string _value;
    std::size_t _place = 0;  // of the caret, in code points, always between two letters
    bool _typing = false;
    bool _allMarked = false;
    double _caretSince = 0;
    float _lowest = 0;  // its height without text, once that is known
};

}  // namespace engine
