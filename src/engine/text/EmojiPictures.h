#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string_view>
#include <vector>

#include "engine/text/LetterPicture.h"

namespace engine {

/// Emoji as small pictures, by their code points. The build packs them (src/programs/pack_emoji.cpp): their
/// names, such as "1f468-200d-1f373", each with the length of its picture, and the pictures one after
/// another. The names are read when the first text asks.
class EmojiPictures {
 public:
    static constexpr const char *NamesFile = "names.txt", *PixelsFile = "pixels.zst";
    static constexpr int Side = 80;  // of a picture, in pixels: enough for all but the largest letters

    explicit EmojiPictures(std::filesystem::path folder) : _folder(std::move(folder)) {}

    struct Match {
        std::size_t Length = 0;  // code points; 0: the text begins with no emoji
        std::uint32_t Picture = 0;
        bool IsText = false;  // a sign such as ©, to be written as a letter where the font has it
    };
    /// The longest emoji that the text begins with.
    Match At(std::u32string_view text);
    /// The picture for letters of this size, in pixels.
    LetterPicture Paint(std::uint32_t picture, float size) const;

 private:
    struct Emoji {
        std::uint32_t Picture = 0;
        bool IsText = false;
    };
    struct Packed {
        std::size_t Begin = 0, Length = 0;
    };

    void ReadNames();

    std::filesystem::path _folder;
    std::vector<Packed> _pictures;
    /// By code points, without those that ask for a picture.
    std::map<std::u32string, Emoji, std::less<>> _emoji;
    std::size_t _longest = 0;
};

}  // namespace engine
