/*
 * Finds emoji at the start of a text and paints them from one packed file. The first call of At
 * reads the names, and each picture's place in the pixel file is the sum of the lengths before it.
 * At gives the number of a picture, which Paint takes to unpack and resize it, so numbers are only
 * good after At has been called.
 */
#include "engine/text/EmojiPictures.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <string>

#include "engine/app/Installation.h"
#include "engine/paint/AtlasFiles.h"
#include "engine/paint/Resample.h"

namespace engine {
namespace {

constexpr char32_t AsText = 0xFE0E, AsPicture = 0xFE0F;  // they say how the sign before them is to be shown

// Shares of the letters' size.
constexpr float Width = 1.15f, Below = 0.22f;

/// The code points in a name such as "1f468-200d-1f373".
std::u32string CodesOf(std::string_view name) {
    std::u32string codes;
    while (!name.empty()) {
        std::uint32_t code = 0;
        std::from_chars(name.data(), name.data() + name.size(), code, 16);
        codes += code;
        // Drops the part just read and its separator; without a separator the minimum drops the
        // rest, which ends the loop.
        name.remove_prefix(std::min(name.find_first_of("-_"), name.size() - 1) + 1);
    }
    return codes;
}

}  // namespace

void EmojiPictures::ReadNames() {
    std::ifstream names(_folder / NamesFile);
    std::size_t begin = 0, length = 0;
    for (std::string name; names >> name >> length; begin += length) {
        std::u32string codes = CodesOf(name);
        // A single sign followed by the picture mark, such as "00a9-fe0f", is normally text. This
        // has to be seen before the marks are erased from the key.
        bool isText = codes.size() == 2 && codes[1] == AsPicture;
        std::erase(codes, AsPicture);
        _longest = std::max(_longest, codes.size());
        // If two names give the same key, the first stays. Its number is that of the entry pushed
        // next.
        _emoji.try_emplace(std::move(codes), Emoji{static_cast<std::uint32_t>(_pictures.size()), isText});
        _pictures.push_back({begin, length});
    }
}

EmojiPictures::Match EmojiPictures::At(std::u32string_view text) {
    if (_pictures.empty()) ReadNames();
    Match match;
    std::u32string codes;
    for (std::size_t i = 0; i < text.size() && codes.size() < _longest; ++i) {
        if (text[i] != AsPicture) codes += text[i];
        auto emoji = _emoji.find(codes);
        // A longer hit replaces a shorter one, and a miss doesn't end the search, since
        // "1f468-200d" may lead to a longer name. Length counts the picture marks too, though the
        // key has none.
        if (emoji != _emoji.end()) match = {i + 1, emoji->second.Picture, emoji->second.IsText};
    }
    // A lone sign is text by its own nature or by the text mark after it; a picture mark would
    // have made the match two long.
    char32_t next = match.Length == 1 && text.size() > 1 ? text[1] : 0;
    match.IsText = next == AsText || (match.IsText && match.Length == 1);
    return match;
}

LetterPicture EmojiPictures::Paint(std::uint32_t picture, float size) const {
    const Packed& place = _pictures.at(picture);
    std::string packed(place.Length, '\0');
    std::ifstream file(_folder / PixelsFile, std::ios::binary);
    file.seekg(static_cast<std::streamoff>(place.Begin));
    if (!file.read(packed.data(), static_cast<std::streamsize>(packed.size())))
        throw DamagedInstallation("The emoji of the game are damaged");
    const std::vector<std::uint8_t> pixels = UnpackPixels(packed, Side, Side);

    LetterPicture result;
    result.Width = result.Height = std::max(1, static_cast<int>(std::lround(size * Width)));
    // Top is measured downwards from the baseline. At size 40 the picture is 46 pixels high and
    // Top is 9 - 46 = -37, so 9 pixels hang below.
    result.Top = static_cast<int>(std::lround(size * Below)) - result.Height;
    result.Colors.resize(static_cast<std::size_t>(result.Width) * result.Height);
    const PixelArea all = {pixels.data(), Side, {0, 0, Side, Side}, 0, 0, Side, Side};
    Resample(all, result.Width, result.Height, result.Colors.data(), result.Width);
    return result;
}

}  // namespace engine
