#include "engine/draw/FontFaces.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/base/Utf8.h"

namespace engine {
namespace {

constexpr int MeasuredSize = 1000;

/// By weight, then those for the letters that the first ones lack.
constexpr const char* Files[] = {"Fredoka_500Medium.ttf", "Fredoka_600SemiBold.ttf", "Fredoka_700Bold.ttf",
                                 "MPLUSRounded1c_500Medium.ttf", "MPLUSRounded1c_700Bold.ttf"};

struct GlyphBox {
    int Left = 0, Right = 0, Bottom = 0, Top = 0, Advance = 0;
    GlyphBox(TTF_Font* font, char32_t code) {
        TTF_GlyphMetrics32(font, code, &Left, &Right, &Bottom, &Top, &Advance);
    }
};

/// Rounds down, also below zero.
int Divided(int value, int by) { return value >= 0 ? value / by : -((by - 1 - value) / by); }

}  // namespace

FontFaces::FontFaces(const std::filesystem::path& folder) {
    if (TTF_Init() != 0) throw std::runtime_error(std::string("Fonts cannot be used: ") + SDL_GetError());
    for (const char* file : Files) {
        TTF_Font* font = TTF_OpenFont((folder / file).c_str(), MeasuredSize);
        if (!font) {
            std::string reason = SDL_GetError();
            for (TTF_Font* opened : _faces) TTF_CloseFont(opened);
            TTF_Quit();
            throw std::runtime_error("The font " + (folder / file).string() + " cannot be read: " + reason);
        }
        TTF_SetFontHinting(font, TTF_HINTING_NONE);
        TTF_SetFontScriptName(font, "Latn");  // or the font's kerning is not found
        _faces.push_back(font);
    }
}

FontFaces::~FontFaces() {
    for (TTF_Font* font : _faces) TTF_CloseFont(font);
    TTF_Quit();
}

int FontFaces::FaceOf(FontWeight weight, char32_t code) const {
    int main = static_cast<int>(weight), second = weight == FontWeight::Medium ? 3 : 4;
    return !TTF_GlyphIsProvided32(_faces[main], code) && TTF_GlyphIsProvided32(_faces[second], code) ? second
                                                                                                     : main;
}

float FontFaces::Advance(int face, char32_t code) {
    auto [measure, isNew] = _measures.try_emplace(std::uint64_t(face) << 42 | code);
    if (isNew) {
        TTF_SetFontOutline(_faces[face], 0);
        TTF_SetFontSize(_faces[face], MeasuredSize);
        measure->second = static_cast<float>(GlyphBox(_faces[face], code).Advance) / MeasuredSize;
    }
    return measure->second;
}

float FontFaces::Kerning(int face, char32_t first, char32_t second) {
    auto [measure, isNew] =
        _measures.try_emplace(std::uint64_t(face) << 42 | std::uint64_t(first) << 21 | second);
    if (isNew) {
        TTF_SetFontOutline(_faces[face], 0);
        TTF_SetFontSize(_faces[face], MeasuredSize);
        // The library tells widths of texts only; what begins left of the pen counts in them.
        GlyphBox box(_faces[face], first);
        int apart = std::max(0, -box.Left) + box.Advance + MeasuredWidth(face, 0, second) -
                    std::max(0, -GlyphBox(_faces[face], second).Left);
        measure->second = static_cast<float>(MeasuredWidth(face, first, second) - apart) / MeasuredSize;
    }
    return measure->second;
}

int FontFaces::MeasuredWidth(int face, char32_t first, char32_t second) {
    int width = 0;
    std::string text;
    if (first) AppendLetter(text, first);
    AppendLetter(text, second);
    TTF_SizeUTF8(_faces[face], text.c_str(), &width, nullptr);
    return width;
}

LetterPicture FontFaces::Paint(const LetterKind& kind) {
    // Painted four times as large and averaged, so that sizes, outlines and places finer than a pixel show.
    constexpr int Fine = 4;
    TTF_Font* font = _faces[kind.Face];
    TTF_SetFontSize(font, kind.Size);  // quarters of a pixel are pixels here
    TTF_SetFontOutline(font, kind.Outline);
    SDL_Surface* large = TTF_RenderGlyph32_Blended(font, kind.Code, {255, 255, 255, 255});
    if (!large) return {};
    GlyphBox box(font, kind.Code);
    int ascent = TTF_FontAscent(font);
    int penX = std::max(0, -box.Left) + kind.Outline - kind.Shift;
    int penY = ascent - kind.Outline + std::max(0, box.Top - ascent);

    LetterPicture picture;
    picture.Left = Divided(-penX, Fine);
    picture.Top = Divided(-penY, Fine);
    picture.Width = Divided(large->w - penX + Fine - 1, Fine) - picture.Left;
    picture.Height = Divided(large->h - penY + Fine - 1, Fine) - picture.Top;
    std::vector<int> sums(static_cast<std::size_t>(picture.Width) * picture.Height);
    for (int y = 0; y < large->h; ++y) {
        auto* row =
            reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(large->pixels) + y * large->pitch);
        int* sum = &sums[(Divided(y - penY, Fine) - picture.Top) * picture.Width];
        for (int x = 0; x < large->w; ++x) sum[Divided(x - penX, Fine) - picture.Left] += row[x] >> 24;
    }
    SDL_FreeSurface(large);
    auto isEmpty = [&](int row) {
        auto start = sums.begin() + row * picture.Width;
        return std::all_of(start, start + picture.Width, [](int sum) { return sum < Fine * Fine; });
    };
    while (picture.Height > 0 && isEmpty(picture.Height - 1)) sums.resize(--picture.Height * picture.Width);
    int above = 0;
    while (above < picture.Height && isEmpty(above)) ++above;
    sums.erase(sums.begin(), sums.begin() + above * picture.Width);
    picture.Top += above;
    picture.Height -= above;
    picture.Cover.resize(sums.size());
    std::transform(sums.begin(), sums.end(), picture.Cover.begin(),
                   [](int sum) { return static_cast<std::uint8_t>(sum / (Fine * Fine)); });
    return picture;
}

}  // namespace engine
