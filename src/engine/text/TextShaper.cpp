#include "engine/text/TextShaper.h"

#include <harfbuzz/hb.h>

#include <algorithm>
#include <memory>

#include "engine/base/Utf8.h"
#include "engine/text/Letters.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/ReadingOrder.h"

namespace engine {
namespace {

/// Stands for an emoji where only text is understood.
constexpr char32_t Object = 0xFFFC;
constexpr char32_t FirstFromRight = 0x590;
constexpr float EmojiAdvance = 1.2f;

bool MayBeEmoji(char32_t code, char32_t next) {
    return code >= 0x1F000 || (code >= 0x2194 && code < 0x2E80) || next == 0xFE0F || next == 0x20E3;
}

float Share(hb_position_t length) { return static_cast<float>(length) / FontFaces::ShapingScale; }

/// The scripts of Chinese and Japanese stand in one text, and should come from one font.
hb_script_t ScriptOf(char32_t code) {
    hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), code);
    bool isJapanese = script == HB_SCRIPT_HIRAGANA || script == HB_SCRIPT_KATAKANA;
    return isJapanese ? HB_SCRIPT_HAN : script;
}

bool IsShared(hb_script_t script) { return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED; }

/// How far to move a mark, which the font itself puts beside the letter, to have it above or below the
/// middle.
Vector2 OntoLetter(hb_font_t* font, hb_codepoint_t letter, hb_codepoint_t mark, float letterAdvance) {
    hb_glyph_extents_t below = {}, on = {};
    if (!hb_font_get_glyph_extents(font, letter, &below) || !hb_font_get_glyph_extents(font, mark, &on))
        return {};
    auto middle = [](const hb_glyph_extents_t& glyph) {
        return Share(glyph.x_bearing) + Share(glyph.width) / 2;
    };
    float foot = Share(on.y_bearing + on.height), gap = 0.05f;
    float lift = foot > 0 ? std::max(0.0f, Share(below.y_bearing) + gap - foot) : 0;
    return {middle(below) - middle(on) - letterAdvance, lift};
}

}  // namespace

ShapedText TextShaper::Shape() {
    ReadLetters();
    FindEmoji();
    ChooseFaces();
    FindLevels();
    const std::vector<LineStart> lineStarts = LineStarts(_codes);
    for (std::size_t i = 0; i < _codes.size(); ++i) _text.Letters[i].MayStartLine = lineStarts[i];
    MakeGlyphs();
    return std::move(_text);
}

void TextShaper::ReadLetters() {
    for (std::size_t run = 0; run < _runs.size(); ++run) {
        for (std::string_view rest = _runs[run].Text; !rest.empty();) {
            ShapedText::Letter& letter = _text.Letters.emplace_back();
            letter.Code = TakeLetter(rest);
            letter.Run = static_cast<int>(run);
            _codes += letter.Code;
        }
    }
    _starts = LetterStarts(_codes);
    _codes = Harmless(std::move(_codes));
}

void TextShaper::FindEmoji() {
    for (std::size_t i = 0; i < _codes.size(); ++i) {
        if (!MayBeEmoji(_codes[i], i + 1 < _codes.size() ? _codes[i + 1] : 0)) continue;
        EmojiPictures::Match emoji = _faces.EmojiFace().At(std::u32string_view(_codes).substr(i));
        if (emoji.Length == 0) continue;
        if (emoji.IsText && _faces.FaceWith({&_codes[i], 1}, WeightOf(i)) != FontFaces::None) continue;
        std::size_t last = i + emoji.Length - 1;
        _text.Glyphs.push_back(
            {emoji.Picture, FontFaces::Emoji, {}, static_cast<int>(i), static_cast<int>(last)});
        _text.Letters[i].Advance = EmojiAdvance;
        _codes[i] = Object;
        _starts[i] = true;
        for (std::size_t k = i; k <= last; ++k) {
            _text.Letters[k].Face = FontFaces::Emoji;
            _text.Letters[k].IsJoined = k > i;
            if (k > i) _codes[k] = Silent;
        }
        i = last;
    }
}

FontWeight TextShaper::WeightOf(std::size_t letter) const {
    return _runs[_text.Letters[letter].Run].Weight.value_or(_weight);
}

/// A word comes from one font, and so does a whole Chinese text: it looks patched otherwise.
void TextShaper::ChooseFaces() {
    const auto& letters = _text.Letters;
    hb_script_t latest = HB_SCRIPT_LATIN;
    for (char32_t code : _codes) {
        if (hb_script_t script = ScriptOf(code); !IsShared(script)) latest = script;
        _scripts.push_back(latest);
    }
    for (std::size_t first = 0, end = 0; first < letters.size(); first = end) {
        end = first + 1;
        if (letters[first].Face == FontFaces::Emoji) continue;
        auto goesOn = [&](std::size_t i) {
            bool isNewWord = IsBlank(_codes[i - 1]) && _scripts[i] != HB_SCRIPT_HAN;
            return !isNewWord && _scripts[i] == _scripts[first] && letters[i].Face != FontFaces::Emoji &&
                   WeightOf(i) == WeightOf(first);
        };
        while (end < letters.size() && goesOn(end)) ++end;
        ChooseFaces(first, end);
    }
}

void TextShaper::ChooseFaces(std::size_t first, std::size_t end) {
    FontWeight weight = WeightOf(first);
    std::u32string own;  // without digits and signs, which every script uses
    for (std::size_t i = first; i < end; ++i) {
        if (ScriptOf(_codes[i]) != HB_SCRIPT_COMMON) own += _codes[i];
    }
    int common = _faces.FaceWith(own, weight), face = common;
    for (std::size_t i = first; i < end; ++i) {
        if (_starts[i]) {
            face = common;
            if (face == FontFaces::None || !_faces.Has(face, _codes[i]))
                face = _faces.FaceWith({&_codes[i], 1}, weight);
            if (face == FontFaces::None) face = _faces.FaceWith({}, weight);  // which shows a box
        } else if (!_faces.Has(face, _codes[i])) {
            _codes[i] = Silent;  // a box on a letter would hide it
        }
        _text.Letters[i].Face = face;
    }
}

void TextShaper::FindLevels() {
    if (std::ranges::none_of(_codes, [](char32_t code) { return code >= FirstFromRight; })) return;
    for (std::size_t first = 0; first < _codes.size();) {
        std::size_t end = first;
        while (end < _codes.size() && _text.Letters[end].Code != '\n') ++end;
        FindLevels(first, end = std::min(end + 1, _codes.size()));
        first = end;
    }
}

void TextShaper::FindLevels(std::size_t first, std::size_t end) {
    std::u32string paragraph;
    std::vector<std::size_t> places;
    bool isApart = false;
    for (std::size_t i = first; i < end; ++i) {
        bool isNewRun = i > first && _text.Letters[i].Run != _text.Letters[i - 1].Run;
        if (isApart && isNewRun) paragraph += ClosesApart;
        if ((i == first || isNewRun) && (isApart = _runs[_text.Letters[i].Run].Apart))
            paragraph += OpensApart;
        places.push_back(paragraph.size());
        paragraph += _codes[i];
    }
    ReadingOrder order = ReadingOrderOf(paragraph);
    for (std::size_t i = first; i < end; ++i) {
        ShapedText::Letter& letter = _text.Letters[i];
        letter.Level =
            _starts[i] || i == first ? order.Levels[places[i - first]] : _text.Letters[i - 1].Level;
        letter.FromRight = order.FromRight;
    }
}

/// A line break ends a stretch, or the letters on both sides of it would move together.
void TextShaper::MakeGlyphs() {
    const auto& letters = _text.Letters;
    std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
    for (std::size_t first = 0, end = 0; first < letters.size(); first = end) {
        end = first + 1;
        while (end < letters.size() && letters[end - 1].Code != '\n' &&
               letters[end].Face == letters[first].Face && letters[end].Level == letters[first].Level &&
               letters[end].Run == letters[first].Run && _scripts[end] == _scripts[first])
            ++end;
        if (letters[first].Face != FontFaces::Emoji) MakeGlyphs(first, end, *buffer);
    }
}

/// The letters around a stretch are seen, too, because Arabic ones join across its ends.
void TextShaper::MakeGlyphs(std::size_t first, std::size_t end, hb_buffer_t& buffer) {
    const ShapedText::Letter& letter = _text.Letters[first];
    const bool fromRight = letter.Level % 2 != 0;
    const bool isEuropean = _scripts[first] == HB_SCRIPT_LATIN || _scripts[first] == HB_SCRIPT_GREEK ||
                            _scripts[first] == HB_SCRIPT_CYRILLIC;
    hb_buffer_clear_contents(&buffer);
    hb_buffer_add_codepoints(&buffer, reinterpret_cast<const hb_codepoint_t*>(_codes.data()),
                             static_cast<int>(_codes.size()), static_cast<unsigned>(first),
                             static_cast<int>(end - first));
    hb_buffer_set_direction(&buffer, fromRight ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(&buffer, static_cast<hb_script_t>(_scripts[first]));
    hb_font_t* font = _faces.ForShaping(letter.Face);
    hb_shape(font, &buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(&buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(&buffer, &count);
    // They come as they stand on the screen, from the left; those that share their letters in a row.
    for (unsigned i = 0, next = 0; i < count; i = next) {
        const std::size_t from = glyphs[i].cluster;
        std::size_t to = fromRight && i > 0 ? glyphs[i - 1].cluster : end;
        float pen = 0;
        for (next = i; next < count && glyphs[next].cluster == from; ++next) {
            Vector2 offset{pen + Share(places[next].x_offset), Share(places[next].y_offset)};
            if (next > i && !places[next].x_offset && !places[next].x_advance && isEuropean)
                offset += OntoLetter(font, glyphs[i].codepoint, glyphs[next].codepoint, pen);
            pen += Share(places[next].x_advance);
            if (IsBlank(_codes[from])) continue;
            _text.Glyphs.push_back({glyphs[next].codepoint, letter.Face, offset, static_cast<int>(from), 0});
        }
        if (!fromRight && next < count) to = glyphs[next].cluster;
        Join(from, to, pen);
    }
}

/// The letters of one or several glyphs share its width.
void TextShaper::Join(std::size_t first, std::size_t end, float width) {
    auto shares =
        std::max<std::ptrdiff_t>(1, std::count(_starts.begin() + first, _starts.begin() + end, true));
    for (std::size_t i = first; i < end; ++i) {
        _text.Letters[i].IsJoined = i > first;
        if (_starts[i] || i == first) _text.Letters[i].Advance = width / static_cast<float>(shares);
    }
    for (auto glyph = _text.Glyphs.rbegin();
         glyph != _text.Glyphs.rend() && glyph->First == static_cast<int>(first); ++glyph)
        glyph->Last = static_cast<int>(end) - 1;
}

}  // namespace engine
