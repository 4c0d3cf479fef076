#pragma once

#include <limits>
#include <optional>
#include <string>

#include "engine/base/Shared.h"
#include "engine/draw/Visual.h"
#include "engine/text/Fonts.h"

namespace engine {

/// A text in its object's rectangle. How it looks comes from a style that many texts share, by name
/// ("Title"); content may change single things of it. What players have named may be long: with "cut" it is
/// one line, which ends in "…" where there is no more room.
class Text : public Visual {
 public:
    enum class Fit { No, Width, Height };
    BOOST_DESCRIBE_NESTED_ENUM(Fit, No, Width, Height)

    Text();

    /// Shows the text as it is, whatever it contains.
    void SetText(std::string text);
    /// Reads tags for size, colour, bold letters and links; what players wrote enters it through
    /// `Fonts::Escaped`.
    void SetMarkup(std::string markup);
    const std::string& Content() const { return _text; }
    /// Takes on the style's colour, too.
    void SetStyle(const Shared<const TextStyle>& style);
    /// The size that the text takes, in the width that its rectangle has.
    Vector2 PreferredSize() const { return Layout().Size; }
    /// Gives its rectangle the width or height of the text, when content says so. Layouts ask for it, and say
    /// how much width there is.
    void FitArea(float widest = std::numeric_limits<float>::infinity());
    /// Shows only so many letters, for a text that is being written; -1 shows all, as every new text does.
    void SetVisibleLetters(int count);
    int VisibleLetters() const { return _visibleLetters; }
    const TextLayout& Layout() const;
    /// Whether it takes several lines where its rectangle is narrow.
    bool Wraps() const { return Style().Wrap; }

    void Created() override;
    void Draw(Drawing& drawing) const override;

 private:
    TextStyle Style() const;
    TextLayout Lay(Vector2 size, const TextStyle& style) const;
    void Rewritten();

    std::string _text;
    bool _markup = false;
    OrNone<Shared<const TextStyle>> _style;
    std::optional<float> _size;
    std::optional<FontWeight> _weight;
    std::optional<TextAlign> _align;
    std::optional<TextRise> _rise;
    std::optional<bool> _wrap, _balance, _shrink;
    bool _cut = false;
    Fit _fit = Fit::No;
    BOOST_DESCRIBE_CLASS(Text, (Visual), (), (),
                         (_text, _markup, _style, _size, _weight, _align, _rise, _wrap, _balance, _shrink,
                          _cut, _fit))

    int _visibleLetters = -1;
    Vector2 _measured;
    float _measuredIn = -1;  // the width that the measure was taken for
    float _brokenWidth = 0;  // of one that is too wide, and was laid into the room that there is
    Vector2 _brokenIn{-1, -1};
    mutable TextLayout _layout, _shown;
    mutable Vector2 _laidIn{-1, -1};  // the size of the rectangle
    mutable engine::Color _laidWith;
};

}  // namespace engine
