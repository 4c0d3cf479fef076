#include "engine/draw/EmojiPictures.h"

#include <SDL_image.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/draw/Resample.h"

namespace engine {
namespace {

constexpr char32_t AsText = 0xFE0E, AsPicture = 0xFE0F;  // they say how the sign before them is to be shown

// Shares of the letters' size.
constexpr float Side = 1.15f, Below = 0.22f;

/// The code points in a file name such as "1f468-200d-1f373".
std::u32string CodesOf(std::string_view name) {
    std::u32string codes;
    while (!name.empty()) {
        std::uint32_t code = 0;
        std::from_chars(name.data(), name.data() + name.size(), code, 16);
        codes += code;
        name.remove_prefix(std::min(name.find_first_of("-_"), name.size() - 1) + 1);
    }
    return codes;
}

}  // namespace

void EmojiPictures::ReadNames() {
    for (auto& file : std::filesystem::directory_iterator(_folder)) {
        std::u32string codes = CodesOf(file.path().stem().string());
        bool isText = codes.size() == 2 && codes[1] == AsPicture;
        std::erase(codes, AsPicture);
        _longest = std::max(_longest, codes.size());
        _emoji.try_emplace(std::move(codes), Emoji{static_cast<std::uint32_t>(_files.size()), isText});
        _files.push_back(file.path().filename());
    }
}

EmojiPictures::Match EmojiPictures::At(std::u32string_view text) {
    if (_files.empty()) ReadNames();
    Match match;
    std::u32string codes;
    for (std::size_t i = 0; i < text.size() && codes.size() < _longest; ++i) {
        if (text[i] != AsPicture) codes += text[i];
        auto emoji = _emoji.find(codes);
        if (emoji != _emoji.end()) match = {i + 1, emoji->second.Picture, emoji->second.IsText};
    }
    char32_t next = match.Length == 1 && text.size() > 1 ? text[1] : 0;
    match.IsText = next == AsText || (match.IsText && match.Length == 1);
    return match;
}

LetterPicture EmojiPictures::Paint(std::uint32_t picture, float size) const {
    SDL_Surface* file = IMG_Load((_folder / _files.at(picture)).c_str());
    SDL_Surface* large = file ? SDL_ConvertSurfaceFormat(file, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(file);
    if (!large) return {};
    LetterPicture result;
    result.Width = result.Height = std::max(1, static_cast<int>(std::lround(size * Side)));
    result.Top = static_cast<int>(std::lround(size * Below)) - result.Height;
    result.Colors.resize(static_cast<std::size_t>(result.Width) * result.Height);
    PixelArea all = {static_cast<const std::uint8_t*>(large->pixels),
                     large->pitch / 4,
                     {0, 0, static_cast<float>(large->w), static_cast<float>(large->h)},
                     0,
                     0,
                     large->w,
                     large->h};
    Resample(all, result.Width, result.Height, result.Colors.data(), result.Width);
    SDL_FreeSurface(large);
    return result;
}

}  // namespace engine
