#pragma once

#include <filesystem>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/art/Image.h"
#include "engine/art/SpriteTable.h"
#include "engine/paint/Picture.h"

namespace engine::art {

/// A picture ready to be packed.
struct SourcePicture {
    Image Pixels;  // trimmed
    Vector2 Size;
    Rect Trimmed;
    Border Nine;
};

/// Finds and draws the pictures that the sprite tables name: emojis of the art package, and the shapes.
///
/// An emoji with a colour is dyed in it as a whole, which suits things of one material.
///
/// A shape is an SVG whose width and height are canvas units. `data-border="left bottom right top"` on its
/// root makes it a nine-part picture; `data-overhang="4"` says that the outermost 4 units reach beyond the
/// picture's size, as tiles do to leave no gap between them. It is drawn in the first colour of
/// `colors.json`; the other colours there replace that one's hex values, in their order. With
/// `data-shows="60 50 74"` an emoji can lie on it: with its middle there, and its longer side so long.
class PictureSource {
 public:
    PictureSource(const std::filesystem::path& shapes, const std::filesystem::path& emojis,
                  std::vector<std::string>& faults);

    /// Throws when there is no such picture, or when it cannot be used.
    SourcePicture Make(const SpriteEntry& entry) const;

 private:
    SourcePicture MakeShape(const SpriteEntry& entry) const;
    SourcePicture MakeEmoji(const SpriteEntry& entry) const;
    Image LoadEmoji(const std::string& emoji) const;
    void PutEmojiOn(Image& shape, const std::string& svg, const std::string& emoji) const;
    /// As large as the entry says, above its shadow.
    static SourcePicture MakeThing(const Image& image, const SpriteEntry& entry);
    std::string Recolored(const std::string& drawn, const std::string& color) const;
    const std::vector<std::string>& FindColor(const std::string& name) const;

    std::filesystem::path _shapes;
    std::unordered_map<std::string, std::filesystem::path> _emojis;  // by code points
    std::vector<std::pair<std::string, std::vector<std::string>>> _colors;
};

}  // namespace engine::art
