#include "engine/art/PictureSource.h"

#include <algorithm>
#include <boost/json.hpp>
#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "engine/app/Files.h"
#include "engine/describe/ParseJson.h"

namespace engine::art {
namespace {

/// Pictures start and end on a grid of this step, so that they stay whole on the smaller levels of a page.
constexpr int Grid = 4;

/// "🛡️" is "1f6e1" here. The code point that only asks for the colourful look is left out, because texts
/// carry it or not as they like.
std::string CodePoints(const std::string& emoji) {
    std::string name;
    for (std::size_t i = 0; i < emoji.size();) {
        unsigned char first = emoji[i++];
        std::uint32_t code = first < 0x80   ? first
                             : first < 0xE0 ? first & 0x1F
                             : first < 0xF0 ? first & 0xF
                                            : first & 7;
        for (; i < emoji.size() && (emoji[i] & 0xC0) == 0x80; ++i) code = code << 6 | (emoji[i] & 0x3F);
        if (code == 0xFE0F) continue;
        char hex[16];
        std::snprintf(hex, sizeof hex, "%s%04x", name.empty() ? "" : "-", code);
        name += hex;
    }
    return name;
}

void ReplaceAll(std::string& text, const std::string& from, const std::string& to) {
    for (std::size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

/// The numbers that an attribute of the drawing's root gives, or none.
std::vector<float> ReadNumbers(const std::string& svg, const std::string& attribute, std::size_t count) {
    const std::string key = attribute + "=\"";
    std::size_t at = svg.find(key);
    if (at == std::string::npos) return {};
    std::istringstream text(svg.substr(at + key.size(), svg.find('"', at + key.size()) - at - key.size()));
    std::vector<float> numbers;
    for (float number; text >> number;) numbers.push_back(number);
    if (numbers.size() != count || !text.eof())
        throw std::runtime_error(attribute + " needs numbers, " + std::to_string(count) + " in all");
    return numbers;
}

Border ReadBorder(const std::string& svg) {
    std::vector<float> sides = ReadNumbers(svg, "data-border", 4);
    return sides.empty() ? Border() : Border{sides[0], sides[1], sides[2], sides[3]};
}

/// Makes the picture as large as a part of it, given from its lower left corner. The rest overhangs.
void SetFrame(SourcePicture& picture, const Rect& part) {
    picture.Size = {part.width, part.height};
    picture.Trimmed.x -= part.x, picture.Trimmed.y -= part.y;
}

Color ParseColor(const std::string& hex) {
    const auto value = std::stoul(hex.substr(1), nullptr, 16);
    return {(value >> 16 & 255) / 255.f, (value >> 8 & 255) / 255.f, (value & 255) / 255.f};
}

/// The picture with its margin cut off; `unit` is the size of a pixel.
SourcePicture Trim(const Image& image, float unit) {
    PixelRect part = VisiblePart(image, Grid);
    if (part.Width == 0) throw std::runtime_error("shows nothing");
    SourcePicture picture;
    picture.Pixels = Cut(image, part);
    picture.Size = Vector2(image.Width, image.Height) * unit;
    picture.Trimmed = {part.X * unit, (image.Height - part.Y - part.Height) * unit, part.Width * unit,
                       part.Height * unit};
    return picture;
}

}  // namespace

PictureSource::PictureSource(const std::filesystem::path& shapes, const std::filesystem::path& emojis,
                             std::vector<std::string>& faults)
    : _shapes(shapes) {
    for (auto& file : std::filesystem::directory_iterator(emojis)) {
        std::string name = file.path().stem();
        ReplaceAll(name, "-fe0f", "");
        _emojis[name] = file.path();
    }
    std::filesystem::path colors = shapes / "colors.json";
    try {
        boost::json::value table = ParseJson(ReadFile(colors).value_or("{}"));
        for (auto& [name, values] : table.as_object())
            _colors.emplace_back(name, boost::json::value_to<std::vector<std::string>>(values));
    } catch (const JsonError& error) {
        faults.push_back(colors.string() + ": " + error.what());
    } catch (const std::exception&) {
        faults.push_back(colors.string() + ": each colour should be a list of hex values");
    }
}

SourcePicture PictureSource::Make(const SpriteEntry& entry) const {
    return entry.Picture.ends_with(".svg") ? MakeShape(entry) : MakeEmoji(entry);
}

SourcePicture PictureSource::MakeShape(const SpriteEntry& entry) const {
    std::filesystem::path file = _shapes / entry.Picture;
    std::optional<std::string> drawn = ReadFile(file);
    if (!drawn) throw std::runtime_error("there is no shape of this name");
    std::string svg = Recolored(*drawn, entry.Color);
    for (auto* unknown : {"<filter", "<mask", "<clipPath", "<text", "<image", "<use"})
        if (svg.find(unknown) != std::string::npos)
            throw std::runtime_error(std::string("the shapes' renderer does not know ") + unknown + ">");
    for (auto* side : {" width", " height"}) {
        auto length = ReadNumbers(svg, side, 1);
        if (length.empty() || length[0] > 4096)
            throw std::runtime_error("needs a width and a height, 4096 at most");
    }
    Image image = DrawShape(svg);
    if (!entry.Shows.empty()) PutEmojiOn(image, svg, entry.Shows);
    if (image.Width % Grid || image.Height % Grid)
        throw std::runtime_error("width and height should be multiples of " + std::to_string(Grid));

    if (entry.Size || entry.Shadow) return MakeThing(image, entry);

    SourcePicture picture = Trim(image, 1);
    picture.Nine = ReadBorder(svg);
    if (!picture.Nine.Any()) {
        if (auto overhang = ReadNumbers(svg, "data-overhang", 1); !overhang.empty())
            SetFrame(picture, {overhang[0], overhang[0], picture.Size.x - 2 * overhang[0],
                               picture.Size.y - 2 * overhang[0]});
        return picture;
    }
    picture.Pixels = std::move(image);  // its borders count from the picture's own edge
    picture.Trimmed = {0, 0, picture.Size.x, picture.Size.y};
    return picture;
}

SourcePicture PictureSource::MakeEmoji(const SpriteEntry& entry) const {
    Image image = LoadEmoji(entry.Picture);
    if (entry.Color.empty()) return MakeThing(image, entry);
    const std::vector<std::string>& color = FindColor(entry.Color);
    return MakeThing(Dyed(std::move(image), ParseColor(color.front()), ParseColor(color.back())), entry);
}

Image PictureSource::LoadEmoji(const std::string& emoji) const {
    auto file = _emojis.find(CodePoints(emoji));
    if (file == _emojis.end()) throw std::runtime_error("the art package has no emoji " + CodePoints(emoji));
    return LoadImage(file->second);
}

void PictureSource::PutEmojiOn(Image& shape, const std::string& svg, const std::string& emoji) const {
    const auto place = ReadNumbers(svg, "data-shows", 3);
    if (place.empty()) throw std::runtime_error("its root doesn't say with data-shows where an emoji lies");
    const Image loaded = LoadEmoji(emoji);
    const Image thing = Cut(loaded, VisiblePart(loaded, 1));
    const float scale = place[2] / std::max(thing.Width, thing.Height);
    const int width = std::lround(thing.Width * scale), height = std::lround(thing.Height * scale);
    const PixelRect part{static_cast<int>(place[0]) - width / 2, static_cast<int>(place[1]) - height / 2,
                         width, height};
    if (part.X < 0 || part.Y < 0 || part.X + width > shape.Width || part.Y + height > shape.Height)
        throw std::runtime_error("data-shows reaches beyond the shape");
    PutOn(shape, thing, part);
}

SourcePicture PictureSource::MakeThing(const Image& image, const SpriteEntry& entry) {
    PixelRect seen = entry.Size ? VisiblePart(image, 1) : PixelRect{0, 0, image.Width, image.Height};
    const float unit = entry.Size ? entry.Size / std::max({1, seen.Width, seen.Height}) : 1;
    if (entry.Shadow > unit * image.Height) throw std::runtime_error("its Shadow is larger than itself");
    const int down = static_cast<int>(std::lround(entry.Shadow / unit));
    const Image shaded = down ? WithShadow(image, down) : image;
    SourcePicture picture = Trim(shaded, unit);
    // The shadow lies outside of the frame, which keeps the thing itself in the middle.
    const int margin = (shaded.Width - image.Width) / 2, below = image.Height - seen.Y - seen.Height;
    SetFrame(picture,
             {(seen.X + margin) * unit, (below + margin) * unit, seen.Width * unit, seen.Height * unit});
    return picture;
}

std::string PictureSource::Recolored(const std::string& drawn, const std::string& color) const {
    if (color.empty()) return drawn;
    const std::vector<std::string>&values = FindColor(color), &first = _colors.front().second;
    std::string svg = drawn;
    for (std::size_t i = 0; i < first.size(); ++i) ReplaceAll(svg, first[i], values[i]);
    if (svg == drawn && &values != &first)
        throw std::runtime_error("is not drawn in the first colour of colors.json, so it has no other");
    return svg;
}

const std::vector<std::string>& PictureSource::FindColor(const std::string& name) const {
    auto found = std::ranges::find(_colors, name, &decltype(_colors)::value_type::first);
    if (found == _colors.end()) throw std::runtime_error("colors.json has no colour \"" + name + "\"");
    if (found->second.size() != _colors.front().second.size())
        throw std::runtime_error("the colour \"" + name + "\" needs as many values as the first one");
    return found->second;
}

}  // namespace engine::art
