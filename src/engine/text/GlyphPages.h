#pragma once

#include <SDL.h>

#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/paint/Painter.h"
#include "engine/paint/Pixels.h"
#include "engine/text/FontFaces.h"

namespace engine {

/// Letters side by side, with a clear pixel around each, premultiplied: on a texture, or, for drawing in
/// software, in memory.
struct GlyphPage {
    SDL_Texture* Texture = nullptr;
    PixelImage Pixels;
};

/// The pictures of the letters in use, packed onto pages. They belong to one painter, which is where its
/// user gets them. When many pages have filled up, all are emptied after the frame and letters are painted
/// anew as they are needed.
class GlyphPages {
 public:
    struct Glyph {
        PagePart Part;            // no page for a letter without ink
        float Left = 0, Top = 0;  // from the pen
    };

    /// Without a renderer the letters stay in memory.
    explicit GlyphPages(SDL_Renderer* renderer) : _renderer(renderer) {}
    ~GlyphPages() { Clear(); }

    /// The size to draw letters in that should have the wanted one, both in quarters of a pixel. They differ
    /// while a text grows or shrinks: it is then drawn from letters that exist, not from new ones each frame.
    int SizeFor(int wanted);
    const Glyph& Find(const GlyphKind& kind, FontFaces& faces);
    /// Changes when texts are to be drawn anew; see Painter::LettersVersion.
    int Version() const { return _version; }
    /// Whether some texts are drawn from letters of another size, and are waiting for their own.
    bool IsRough() const { return _sharpen > 0; }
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
    std::vector<std::unique_ptr<GlyphPage>> _pages;
    std::size_t _page = 0;  // the one being filled
    int _x = 1, _y = 1, _rowHeight = 0;
    std::unordered_map<GlyphKind, Glyph, Hash> _glyphs;
    std::map<int, Size> _sizes;
    bool _newSizeNow = false, _newSizeBefore = false;
    bool _stretched = false;  // a text of this frame was drawn from letters of another size
    int _sharpen = 0;         // frames until such texts are drawn anew
    int _version = 0;
    std::uint32_t _frame = 1;
};

}  // namespace engine
