/*
 * Draws small scenes of quads and reads single pixels back, with the same expectations for a
 * painter in software and one with OpenGL. The fixture holds one painter; for OpenGL, SetUp
 * replaces the software one by another that draws into a window, or skips the test where that
 * cannot be had. Pictures are made of plain colours in an atlas built for the test, so that a
 * pixel tells which part of which picture it came from. The last test uses its own atlas and
 * window, and watches how much texture memory is held.
 */
#include "engine/paint/Painter.h"

#include <gtest/gtest.h>

#include <optional>
#include <random>

#include "support/OpenGlWindow.h"
#include "support/SmallAtlas.h"

using namespace engine;

namespace {

// Red, green, blue and alpha, from the highest byte to the lowest. The shifts by 24 and 16 in the
// tests rely on that.
constexpr std::uint32_t Red = 0xFF0000FF, Green = 0x00FF00FF, Blue = 0x0000FFFF, White = 0xFFFFFFFF,
                        Black = 0x000000FF;

std::uint32_t At(Painter& painter, int x, int y) { return ToTint(painter.PixelAt(x, y)); }

/// In software, or with OpenGL.
class PainterTest : public testing::TestWithParam<bool> {
 protected:
    void SetUp() override {
        if (!GetParam()) return;
        window.emplace(Vector2Int{64, 64});
        if (!window->Missing.empty()) GTEST_SKIP() << window->Missing;
        // Destroys the software painter made by the member initialiser and puts the OpenGL one in
        // its place.
        painter.emplace(window->Renderer, atlas);
    }

    /// Red and green above, blue and white below.
    static std::uint32_t Quarters(int x, int y) { return y < 8 ? x < 8 ? Red : Green : x < 8 ? Blue : White; }
    /// A white rim around green.
    static std::uint32_t Panel(int x, int y) { return x < 4 || y < 4 || x >= 12 || y >= 12 ? White : Green; }

    // Declared before the painter, which is built from it, and therefore destroyed after it. The
    // same goes for the window.
    Atlas atlas = SmallAtlas().Add("Test/Quarters", 16, 16, Quarters).Add("Test/Panel", 16, 16, Panel).Load();
    std::optional<OpenGlWindow> window;
    std::optional<Painter> painter{std::in_place, 64, 64, atlas};

    Quad Picture(const char* name, float x, float y, float width, float height) {
        // X and Y are the middle of the quad, not a corner: 32 wide at 32 covers the pixels 16 to
        // 47.
        Quad quad;
        quad.Picture = atlas.Find(name).Get();
        quad.X = x, quad.Y = y, quad.Width = width, quad.Height = height;
        return quad;
    }
    void Draw(const std::vector<Quad>& quads, const std::vector<Rect>& clips = {}) {
        // What no quad covers reads as Black, which is how the tests notice gaps and edges.
        painter->Clear(Color::Black());
        painter->Draw(quads, clips);
    }
};

TEST_P(PainterTest, DrawsEachWayOfShowingAPicture) {
    struct Case {
        const char* what;
        std::function<void(Quad&)> change;
        std::uint32_t topLeft, topRight, bottomLeft, bottomRight;
    } cases[] = {
        {"as it is", [](Quad&) {}, Red, Green, Blue, White},
        {"flipped sideways", [](Quad& q) { q.FlipX = true; }, Green, Red, White, Blue},
        {"upside down", [](Quad& q) { q.FlipY = true; }, Blue, White, Red, Green},
        {"turned by 90", [](Quad& q) { q.Degrees = 90; }, Blue, Red, White, Green},
        {"turned by -90", [](Quad& q) { q.Degrees = -90; }, Green, White, Red, Blue},
        {"turned by 180", [](Quad& q) { q.Degrees = 180; }, White, Blue, Green, Red},
        {"tinted", [](Quad& q) { q.Tint = 0xFF00FFFF; }, Red, Black, Blue, 0xFF00FFFF},
        {"a part",
         [](Quad& q) {
             // The upper right eight by eight pixels of the picture, all of them green, stretched
             // over the whole quad.
             q.Source = {8, 0, 8, 8};
         },
         Green, Green, Green, Green},
        {"grey", [](Quad& q) { q.Grey = true; }, 0x4C4C4CFF, 0x969696FF, 0x1B1B1BFF, White},
        {"invisible", [](Quad& q) { q.Tint = 0xFFFFFF00; }, Black, Black, Black, Black},
        {"clipped", [](Quad& q) { q.Clip = 0; }, Red, Black, Black, Black},
        {"a colour", [](Quad& q) { q.Picture = nullptr, q.Tint = Green; }, Green, Green, Green, Green},
        {"a turned colour", [](Quad& q) { q.Picture = nullptr, q.Tint = Green, q.Degrees = 90; }, Green,
         Green, Green, Green},
    };
    for (const Case& c : cases) {
        Quad quad = Picture("Test/Quarters", 32, 32, 32, 32);
        c.change(quad);
        // The clip is always handed over but only applies to a quad that names it by index. It
        // covers the pixels 16 to 27, so of the four places looked at only the one at 20, 20 lies
        // inside.
        Draw({quad}, {{16, 16, 12, 12}});
        // The places are well within the quarters, away from the seams. With a turn of 90 the blue
        // from the bottom left shows at the top left, so positive degrees go clockwise. Tints
        // multiply: magenta leaves red and blue as they are, turns green to black and white to
        // magenta.
        EXPECT_EQ(At(*painter, 20, 20), c.topLeft) << c.what;
        EXPECT_EQ(At(*painter, 43, 20), c.topRight) << c.what;
        EXPECT_EQ(At(*painter, 20, 43), c.bottomLeft) << c.what;
        EXPECT_EQ(At(*painter, 43, 43), c.bottomRight) << c.what;
        EXPECT_EQ(At(*painter, 14, 32), Black) << c.what;
        EXPECT_EQ(At(*painter, 49, 32), Black) << c.what;
    }
}

TEST_P(PainterTest, DrawsWhatCanBeSeenOfAHugePicture) {
    struct Case {
        float x, y;  // where the middle lies
        std::uint32_t seen;
    } cases[] = {{5000, 7000, Green}, {-5000, 7000, Red}, {5000, -7000, White}, {-5000, -7000, Blue}};
    // The right edge lies at -15000.5 + 15000 = -0.5, half a pixel left of the screen.
    Draw({Picture("Test/Quarters", -15000.5f, 0, 30000, 40000)});  // just out of sight
    for (const Case& c : cases) {
        // With its middle at 5000, 7000 the picture spans -10000 to 20000 and -13000 to 27000, so
        // the screen sees only its upper left quarter. That is red, but the flip below brings
        // green there.
        Quad quad = Picture("Test/Quarters", c.x, c.y, 30000, 40000);
        quad.FlipX = true;
        Draw({quad});
        for (int pixel : {0, 63}) EXPECT_EQ(At(*painter, pixel, 63 - pixel), c.seen) << c.x << " " << c.y;
        quad.Degrees = 30;
        Draw({quad});  // too much for software, and no harm
    }
}

TEST_P(PainterTest, LivesWithQuadsOfAnySize) {
    // A fixed seed, so that a failure comes back on the next run.
    std::mt19937 random(1);
    // Powers of two from 2^-40 to 2^39, from far below a pixel to far beyond the range of an int.
    // Nothing is compared here: the test passes when drawing neither crashes nor hangs.
    auto any = [&] { return std::ldexp(1.0f, static_cast<int>(random() % 80) - 40); };
    for (int i = 0; i < 3000; ++i) {
        Quad quad = Picture("Test/Quarters", any(), any(), any(), any());
        if (random() % 2) quad.X = -quad.X;
        if (random() % 2) quad.Degrees = static_cast<float>(random() % 360);
        if (random() % 4 == 0) quad.Picture = nullptr;
        if (random() % 4 == 0) quad.Source = {3.5f, 2.25f, any() < 1 ? 0.1f : 9.0f, 11.5f};
        quad.FlipX = random() % 2;
        quad.Clip = static_cast<std::int16_t>(random() % 3);
        // The whole screen, one that starts outside and reaches far below it, and one wholly to
        // its right.
        Draw({quad}, {{0, 0, 64, 64}, {-9, 20.5f, 30, 1e9f}, {80, 0, 10, 10}});
        painter->Present();
    }
}

TEST_P(PainterTest, NeighboursMeetWithoutGapOrOverlap) {
    for (float size : {17.0f, 20.5f, 33.3f, 47.9f}) {
        for (float x : {32.0f, 31.5f, 30.27f}) {
            // Nine parts of a panel, half transparent, so that an overlap would show as much as a gap.
            float from[] = {0, 6, 10, 16},
                  to[] = {x - size / 2, x - size / 2 + 6, x + size / 2 - 6, x + size / 2};
            std::vector<Quad> quads;
            for (int row = 0; row < 3; ++row) {
                for (int column = 0; column < 3; ++column) {
                    // The corners keep their 6 pixels at any size and only the parts between them
                    // stretch. For 17 at 32 the borders lie at 23.5, 29.5, 34.5 and 40.5, so
                    // neighbours share edges within a pixel.
                    Quad quad =
                        Picture("Test/Panel", (to[column] + to[column + 1]) / 2, (to[row] + to[row + 1]) / 2,
                                to[column + 1] - to[column], to[row + 1] - to[row]);
                    quad.Source = {from[column], from[row], from[column + 1] - from[column],
                                   from[row + 1] - from[row]};
                    quad.Tint = 0xFFFFFF80;
                    quads.push_back(quad);
                }
            }
            Draw(quads);
            // Half of 255 over black gives 0x80. Drawn twice, it would come near 0xC0, which the
            // check for overlaps below would see.
            EXPECT_EQ(At(*painter, x, x), 0x008000FFu) << size << " at " << x;
            int rim = 0, lit = 0;
            for (int i = 0; i < 64; ++i) {
                std::uint32_t color = At(*painter, i, 32);
                lit += color != Black;
                rim += color == 0x808080FF;
                // The green byte, which is 0x80 both in the white rim and in the green middle, so
                // one bound serves for the whole row.
                EXPECT_LE(color >> 16 & 255, 0x80u) << "an overlap at " << i << ", " << size << " at " << x;
            }
            EXPECT_NEAR(lit, size, 1) << x;
            const int blended = GetParam() ? 1 : 0;  // there, edges may lie between pixels
            // The rim is 4 pixels wide in the picture and lies within the corners, which are not
            // stretched: 4 on either side make 8.
            EXPECT_NEAR(rim, 8, 1 + blended) << "the rim keeps its width, " << size << " at " << x;
        }
    }
}

TEST_P(PainterTest, FillsBetweenFreeCorners) {
    // Two that share a slanting edge. Half transparent, an overlap would show as much as a gap.
    const std::vector<QuadCorners> corners{{{{10, 10}, {30, 10}, {40, 50}, {10, 50}}},
                                           {{{30, 10}, {50, 10}, {50, 50}, {40, 50}}}};
    for (std::uint32_t tint : {0xFFFFFFFF, 0xFFFFFF80}) {
        std::vector<Quad> quads(2);
        for (std::int16_t i = 0; i < 2; ++i) {
            quads[i].X = 30, quads[i].Y = 30, quads[i].Width = 40, quads[i].Height = 40;
            // An index into the list of corners handed to Draw. Position and size still describe
            // the box around both shapes, 10 to 50 each way.
            quads[i].Corners = i;
            quads[i].Tint = tint;
        }
        painter->Clear(Color::Black());
        painter->Draw(quads, {}, corners);
        const std::uint32_t filled = At(*painter, 12, 12);
        // White over black leaves the alpha of the tint in each colour: 255, or 128 for the half
        // transparent one.
        EXPECT_NEAR(filled >> 24, tint & 255, 1);
        for (int y = 10; y < 50; ++y) {
            // One value for all 1600 pixels, also along the slanting edge, where an overlap would
            // be brighter and a gap darker.
            for (int x = 10; x < 50; ++x) EXPECT_EQ(At(*painter, x, y), filled) << x << ", " << y;
        }
        EXPECT_EQ(At(*painter, 9, 30), Black);
        EXPECT_EQ(At(*painter, 50, 30), Black);
    }
}

TEST_P(PainterTest, WhatGrowsLooksTheSameAndIsSharpOnceItRests) {
    auto frame = [&](int size) {
        Draw({Picture("Test/Quarters", 32, 32, size, size)});
        // The middles of the quarters: 17 and 47 at size 60.
        const int near = 32 - size / 4, far = 32 + size / 4;
        EXPECT_EQ(At(*painter, near, near), Red) << size;
        EXPECT_EQ(At(*painter, far, near), Green) << size;
        EXPECT_EQ(At(*painter, near, far), Blue) << size;
        EXPECT_EQ(At(*painter, far, far), White) << size;
        painter->Present();
    };
    for (int size = 12; size <= 60; ++size) frame(size);
    // After a new size in each frame, a painter that keeps pictures at their sizes may show a
    // rough one for now; the other kind has nothing to be rough about. Five frames at rest must be
    // enough to make it sharp.
    EXPECT_EQ(painter->IsRough(), painter->KeepsSizes());
    for (int i = 0; i < 5; ++i) frame(60);
    EXPECT_FALSE(painter->IsRough());
}

TEST_P(PainterTest, KeepsABlurredScreen) {
    Draw({Picture("Test/Quarters", 32, 32, 64, 64)});
    // Has to come before the screen is cleared, since it takes what is on it.
    painter->TakeBlurred();
    painter->Clear(Color::Black());
    painter->DrawBlurred(1);
    EXPECT_EQ(At(*painter, 2, 2), Red);
    // On the border between red and green. In a sharp picture one of the two would be missing
    // here; blurred, both show.
    std::uint32_t middle = At(*painter, 32, 2);
    EXPECT_GT(middle >> 24, 0x40u);
    EXPECT_GT(middle >> 16 & 255, 0x40u);
    painter->Clear(Color::Black());
    painter->DrawBlurred(0.5f);
    // Half strength over black halves the red, to about 128.
    EXPECT_NEAR(At(*painter, 2, 2) >> 24, 128, 1);
}

INSTANTIATE_TEST_SUITE_P(Painters, PainterTest, testing::Bool(),
                         [](auto& info) { return info.param ? "WithOpenGl" : "InSoftware"; });

/// All of them would take 200 MB.
TEST(TextureMemory, PicturesOutOfSightMakeRoomForOthers) {
    constexpr int Count = 48, Side = 1000;
    SmallAtlas pictures;
    pictures.Add("Test/0", Side, Side, [](int x, int) { return x < Side / 2 ? Red : Green; });
    // The same picture under other names, so that one check of colours fits whichever is drawn.
    for (int i = 1; i < Count; ++i) pictures.Again("Test/" + std::to_string(i));
    Atlas atlas = pictures.Load();
    OpenGlWindow window({64, 64});
    if (!window.Missing.empty()) GTEST_SKIP() << window.Missing;
    Painter painter(window.Renderer, atlas);
    std::size_t most = 0;
    // Two rounds, so that pictures which had to make room are needed again.
    for (int i = 0; i < 2 * Count; ++i) {
        std::vector<Quad> quads(2);
        quads[0].Picture = atlas.Find("Test/0").Get();  // always in sight
        quads[1].Picture = atlas.Find("Test/" + std::to_string(i % Count)).Get();
        for (Quad& quad : quads) quad.X = 32, quad.Width = quad.Height = Side;
        // Covers the rows from 32 on, so row 16 shows the first picture and row 48 the changing
        // one. Both have their middle at x = 32, red to the left of it and green to the right.
        quads[1].Y = 32 + Side / 2;
        painter.Clear(Color::Black());
        painter.Draw(quads, {});
        for (int y : {16, 48}) {
            EXPECT_EQ(At(painter, 16, y), Red) << i;
            EXPECT_EQ(At(painter, 48, y), Green) << i;
        }
        painter.Present();
        most = std::max(most, painter.TextureBytes());
    }
    // At four bytes a pixel a picture takes 4 MB. The lower bound needs at least 17 of them held
    // at once, so room is really used; the upper one allows no more than 33 of the 48.
    EXPECT_GT(most, std::size_t{64} << 20);
    EXPECT_LE(most, std::size_t{128} << 20);
}

}  // namespace
