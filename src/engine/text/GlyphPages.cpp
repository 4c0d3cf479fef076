#include "engine/text/GlyphPages.h"

#include <algorithm>

#include "engine/paint/BatchingDrawer.h"

namespace engine {
namespace {

constexpr int Side = 512;
constexpr std::size_t MostPages = 12;
/// After so many frames without stretched letters all texts are at rest.
constexpr int FramesUntilSharp = 3;
constexpr int LargestSize = 256 * 4;  // letters beyond it are stretched, to fit on a page

}  // namespace

int GlyphPages::SizeFor(int wanted) {
    wanted = std::min(wanted, LargestSize);
    Size& size = _sizes[wanted];
    if (!size.Made) {
        // New sizes in one frame after another: something is growing, unless it has now come to rest.
        bool restsAgain = size.LastFrame + 1 == _frame;
        size.Made = restsAgain || !_newSizeBefore;
        _newSizeNow = true;
    }
    size.LastFrame = _frame;
    if (size.Made) return wanted;
    _stretched = true;
    auto isMade = [](auto& entry) { return entry.second.Made; };
    auto larger = std::find_if(_sizes.lower_bound(wanted), _sizes.end(), isMade);
    if (larger != _sizes.end() && larger->first < wanted * 3) return larger->first;
    auto smaller =
        std::find_if(std::make_reverse_iterator(_sizes.lower_bound(wanted)), _sizes.rend(), isMade);
    if (smaller != _sizes.rend() && smaller->first * 5 > wanted * 4) return smaller->first;
    size.Made = true;
    return wanted;
}

const GlyphPages::Glyph& GlyphPages::Find(const GlyphKind& kind, FontFaces& faces) {
    auto [glyph, isNew] = _glyphs.try_emplace(kind);
    if (isNew) glyph->second = Store(faces.Paint(kind));
    return glyph->second;
}

GlyphPages::Glyph GlyphPages::Store(const LetterPicture& picture) {
    constexpr int Room = Side - 2;
    if (picture.Width <= 0 || picture.Height <= 0 || picture.Width > Room || picture.Height > Room) return {};
    if (_x + picture.Width >= Side) {
        _x = 1;
        _y += _rowHeight + 1;
        _rowHeight = 0;
    }
    if (_pages.empty() || _y + picture.Height >= Side) OpenPage();
    std::vector<Argb> pixels = picture.Colors;
    for (std::uint8_t cover : picture.Cover) pixels.push_back(cover * 0x01010101u);
    GlyphPage& page = *_pages[_page];
    if (page.Texture) {
        const SDL_Rect place = {_x, _y, picture.Width, picture.Height};
        SDL_UpdateTexture(page.Texture, &place, pixels.data(), picture.Width * 4);
    } else {
        for (int row = 0; row < picture.Height; ++row)
            std::copy_n(&pixels[row * picture.Width], picture.Width, page.Pixels.Row(_y + row) + _x);
    }
    const PagePart part = {&page, Uint16(_x), Uint16(_y), Uint16(picture.Width), Uint16(picture.Height)};
    _x += picture.Width + 1;
    _rowHeight = std::max(_rowHeight, picture.Height);
    return {part, float(picture.Left), float(picture.Top)};
}

void GlyphPages::OpenPage() {
    if (!_pages.empty()) ++_page;
    _x = _y = 1;
    _rowHeight = 0;
    if (_page < _pages.size()) return;
    auto page = std::make_unique<GlyphPage>();
    PixelImage clear = PixelImage::OfSize(Side, Side);
    if (_renderer) {
        page->Texture =
            SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, Side, Side);
        SDL_UpdateTexture(page->Texture, nullptr, clear.Pixels.data(), Side * 4);
        SDL_SetTextureBlendMode(page->Texture, BatchingDrawer::PremultipliedBlending());
        SDL_SetTextureScaleMode(page->Texture, SDL_ScaleModeLinear);
    } else {
        page->Pixels = std::move(clear);
    }
    _pages.push_back(std::move(page));
}

void GlyphPages::EndFrame() {
    ++_frame;
    _newSizeBefore = std::exchange(_newSizeNow, false);
    if (std::exchange(_stretched, false)) {
        _sharpen = FramesUntilSharp;
    } else if (_sharpen > 0 && --_sharpen == 0) {
        ++_version;
    }
    if (_page >= MostPages) Clear();
}

void GlyphPages::Clear() {
    ++_version;
    for (auto& page : _pages) {
        if (page->Texture) SDL_DestroyTexture(page->Texture);
    }
    _pages.clear();
    _glyphs.clear();
    _sizes.clear();
    _page = 0;
    _x = _y = 1;
    _rowHeight = 0;
}

}  // namespace engine
