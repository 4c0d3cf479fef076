#pragma once

#include <string>

#include "engine/base/Signal.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

class Text;

/// A line to type into, from the tap on it until another place is touched or Enter is struck. The tap marks
/// all of it, so that the first letter begins anew; a line longer than the field shows the part around the
/// caret. What a reader takes for one letter, such as an emoji or a letter with its accents, is one here,
/// too.
class TextField : public Component, public virtual IPressable, public virtual ITypeTarget {
 public:
    Signal<const std::string&> OnChanged;
    /// Typing has ended, with Enter or by a touch elsewhere.
    Signal<const std::string&> OnEdited;

    const std::string& Value() const { return _value; }
    void SetValue(std::string value);

    void Created() override { Show(); }
    void Deactivated() override { _typing = false; }
    void EveryFrame() override;
    bool Covers(Vector3 point) const override;
    void Press(const Touch&) override {}
    void Release(const Touch&, bool) override {}
    void StartTyping() override;
    void EndTyping() override;

 private:
    void Insert(std::string_view typed);
    void Strike(Pointer::Key key);
    void Show();
    void ShowWhatFits();
    void ShowCaret();

    Ref<Text> _text;
    Optional<SceneObject> _placeholder;
    Optional<SceneObject> _mark;   // lies behind the text while all of it is marked
    Optional<SceneObject> _caret;  // stands in the text's rectangle, held at its left side
    int _limit = 100;              // code points
    BOOST_DESCRIBE_CLASS(TextField, (Component), (), (), (_text, _placeholder, _mark, _caret, _limit))

    std::string _value;
    std::size_t _place = 0;  // of the caret, in code points, always between two letters
    bool _typing = false;
    bool _allMarked = false;
    double _caretSince = 0;
};

}  // namespace engine
