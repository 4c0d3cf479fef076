#pragma once

#include <SDL.h>

#include <map>
#include <unordered_map>
#include <vector>

#include "engine/draw/FontFaces.h"
#include "engine/draw/Painter.h"

namespace engine {

/// The pictures of the letters in use, packed onto textures. They belong to one painter, which is where its
/// user gets them. When many pages have filled up, all are emptied after the frame and letters are painted
/// anew as they are needed.
class GlyphPages {
 public:
    struct Glyph {
        TexturePart Part;         // no texture for a letter without ink
        float Left = 0, Top = 0;  // from the pen
    };

    GlyphPages(SDL_Renderer* renderer, bool premultiplied)
        : _renderer(renderer), _premultiplied(premultiplied) {}
    ~GlyphPages() { Clear(); }

    /// The size to draw letters in that should have the wanted one, both in quarters of a pixel. They differ
    /// while a text grows or shrinks: it is then drawn from letters that exist, not from new ones each frame.
    int SizeFor(int wanted);
    const Glyph& Find(const GlyphKind& kind, FontFaces& faces);
    /// Changes when texts are to be drawn anew; see Painter::LettersVersion.
    int Version() const { return _version; }
    void EndFrame();
    void Clear();

 private:
    struct Size {
        bool Made = false;
        std::uint32_t LastFrame = 0;
    };
    struct Hash {
        std::size_t operator()(const GlyphKind& kind) const {
            return (std::uint64_t(kind.Glyph) << 34 ^ std::uint64_t(kind.Size) << 16 ^ kind.Outline << 6 ^
                    kind.Face << 2 ^ kind.Shift) *
                       0x9E3779B97F4A7C15u >>
                   20;
        }
    };

    Glyph Store(const LetterPicture& picture);
    void OpenPage();

    SDL_Renderer* _renderer;
    bool _premultiplied;
    std::vector<SDL_Texture*> _pages;
    std::size_t _page = 0;  // the one being filled
    int _x = 0, _y = 0, _rowHeight = 0;
    std::unordered_map<GlyphKind, Glyph, Hash> _glyphs;
    std::map<int, Size> _sizes;
    bool _newSizeNow = false, _newSizeBefore = false;
    bool _stretched = false;  // a text of this frame was drawn from letters of another size
    int _version = 0;
    std::uint32_t _frame = 1;
};

}  // namespace engine
