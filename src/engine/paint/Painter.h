#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>

#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/paint/Picture.h"

struct SDL_Renderer;

namespace engine {

class Atlas;
class GlyphPages;
struct GlyphPage;

/// Where on its page a letter lies.
struct PagePart {
    const GlyphPage* Page = nullptr;
    std::uint16_t X = 0, Y = 0, Width = 0, Height = 0;
    bool operator==(const PagePart&) const = default;
};

/// A colour as quads carry it: 0xRRGGBBAA.
constexpr std::uint32_t ToTint(const Color& color) {
    auto byte = [](float part) {
        return static_cast<std::uint32_t>((part < 0 ? 0 : part > 1 ? 1 : part) * 255 + 0.5f);
    };
    return byte(color.r) << 24 | byte(color.g) << 16 | byte(color.b) << 8 | byte(color.a);
}

/// Where the corners of a quad are that is no rectangle, in pixels of the target, one after another around
/// it.
using QuadCorners = std::array<Vector2, 4>;

/// One thing to draw: a rectangle in pixels of the target, x to the right, y DOWN, filled with the pixels of
/// a picture (its margin is trimmed away: see Picture), with a letter, or, when it has neither, with its
/// colour alone. One with free corners has only a colour, and its rectangle lies around them.
struct Quad {
    const Picture* Picture = nullptr;
    PagePart Part;       // used when there is no picture
    Rect Source;         // of the picture, in its pixels from its top left corner; empty: all of it
    float X = 0, Y = 0;  // centre
    float Width = 0, Height = 0;
    float Degrees = 0;                // clockwise on the screen
    std::uint32_t Tint = 0xFFFFFFFF;  // RRGGBBAA
    bool FlipX = false, FlipY = false;
    bool Grey = false;          // in shades of grey, as disabled things are
    std::int16_t Clip = -1;     // index into the clips handed to Draw, -1 for none
    std::int16_t Corners = -1;  // likewise, into the free corners
    bool operator==(const Quad&) const = default;
};

/// Puts quads onto the screen, or into a picture in memory. It knows two ways and picks the fitting one: on a
/// graphics card quads go out in batches of triangles; in software each picture at rest is kept at the size
/// that it has on screen, which makes drawing it again a plain copy. Nothing here knows of scenes or cameras.
/// A resized window or a lost graphics device needs no care from its user.
class Painter {
 public:
    /// Draws with a renderer that the window owns and destroys after the painter.
    Painter(SDL_Renderer* renderer, const Atlas& atlas);
    /// Draws into memory, without any display.
    Painter(int width, int height, const Atlas& atlas);
    ~Painter();

    /// The size of the target in pixels, which a resized window changes.
    Vector2 Size() const;
    void Clear(Color color);
    /// Draws the quads in their order. Clips are upright rectangles in pixels, y down from the top. Upright
    /// quads begin and end at whole pixels, so that neighbours meet exactly; those that share free corners do
    /// so, too.
    void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
              std::span<const QuadCorners> corners = {});
    /// Whether each new size of a picture costs time, as it does in software.
    bool KeepsSizes() const;
    /// Whether something in the last frame was drawn quickly, because it was growing, and will look better in
    /// one of the next if it has come to rest.
    bool IsRough() const;
    /// Keeps what has been drawn so far, blurred, to be drawn again with DrawBlurred: take it once per popup.
    void TakeBlurred();
    /// Draws the kept picture over the whole target; weight 0 is invisible, 1 covers everything.
    void DrawBlurred(float weight);
    /// The same, without the blur.
    void TakePicture();
    void DrawPicture(float weight);
    /// Ends the frame and shows it in the window. Call it for a target in memory too: pictures that are out
    /// of use are dropped here.
    void Present();

    /// Writes what the target shows as a PNG file. Call it before Present.
    void SavePicture(const std::filesystem::path& file);
    /// The same for a part of a target in memory that was cleared with a transparent colour: what nothing was
    /// drawn on is transparent in the file, too.
    void SaveCutout(const std::filesystem::path& file, const Rect& part);
    /// The colour of one pixel, x and y from the top left corner. For tests.
    Color PixelAt(int x, int y);

    /// What pictures take on the graphics card.
    std::size_t TextureBytes() const;

    /// The letters' pictures, which Fonts draws texts with.
    GlyphPages& Glyphs();
    /// Whoever keeps a text's quads from frame to frame makes them anew when this number changes: a lost
    /// graphics device or a lack of room took their pictures, or a text that was growing has come to rest and
    /// can now be drawn sharply.
    int LettersVersion();

 private:
    struct Data;
    std::unique_ptr<Data> _data;
};

}  // namespace engine
