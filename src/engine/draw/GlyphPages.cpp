#include "engine/draw/GlyphPages.h"

#include <algorithm>

#include "engine/draw/BatchingDrawer.h"
#include "engine/draw/Pixels.h"

namespace engine {
namespace {

constexpr int Side = 512;
constexpr std::size_t MostPages = 12;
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
    if (picture.Width <= 0 || picture.Height <= 0 || picture.Width > Side || picture.Height > Side) return {};
    if (_x + picture.Width > Side) {
        _x = 0;
        _y += _rowHeight + 1;
        _rowHeight = 0;
    }
    if (_pages.empty() || _y + picture.Height > Side) OpenPage();
    std::vector<Argb> pixels = picture.Colors;
    for (std::uint8_t cover : picture.Cover) pixels.push_back(Argb{cover} << 24 | 0xFFFFFF);
    if (_premultiplied) std::ranges::transform(pixels, pixels.begin(), Premultiplied);
    SDL_Rect place = {_x, _y, picture.Width, picture.Height};
    SDL_UpdateTexture(_pages[_page], &place, pixels.data(), picture.Width * 4);
    _x += picture.Width + 1;
    _rowHeight = std::max(_rowHeight, picture.Height);
    return {{_pages[_page], Uint16(place.x), Uint16(place.y), Uint16(place.w), Uint16(place.h)},
            float(picture.Left),
            float(picture.Top)};
}

void GlyphPages::OpenPage() {
    if (!_pages.empty()) ++_page;
    _x = _y = _rowHeight = 0;
    if (_page < _pages.size()) return;
    SDL_Texture* page =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, Side, Side);
    std::vector<Argb> clear(Side * Side, _premultiplied ? 0 : 0xFFFFFF);
    SDL_UpdateTexture(page, nullptr, clear.data(), Side * 4);
    SDL_SetTextureBlendMode(page,
                            _premultiplied ? BatchingDrawer::PremultipliedBlending() : SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(page, SDL_ScaleModeLinear);
    _pages.push_back(page);
}

void GlyphPages::EndFrame() {
    ++_frame;
    _newSizeBefore = std::exchange(_newSizeNow, false);
    if (std::exchange(_stretched, false)) ++_version;
    if (_page >= MostPages) Clear();
}

void GlyphPages::Clear() {
    ++_version;
    for (SDL_Texture* page : _pages) SDL_DestroyTexture(page);
    _pages.clear();
    _glyphs.clear();
    _sizes.clear();
    _page = 0;
    _x = _y = _rowHeight = 0;
}

}  // namespace engine
