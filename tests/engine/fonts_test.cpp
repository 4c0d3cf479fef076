#include "engine/text/Fonts.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "core/util/Cultures.h"
#include "engine/base/Utf8.h"
#include "engine/paint/Painter.h"
#include "support/Allocations.h"
#include "support/SmallAtlas.h"

using namespace engine;

namespace {

std::filesystem::path FontFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data/fonts";
}

/// The letters as lines, in the order in which they are written, each without the spaces at its end.
std::vector<std::string> Lines(const TextLayout& text) {
    std::vector<std::string> lines;
    float baseline = 0;
    for (auto& letter : text.Letters) {
        if (lines.empty() || letter.Baseline != baseline) lines.emplace_back();
        baseline = letter.Baseline;
        if (letter.Code != '\n') AppendLetter(lines.back(), letter.Code);
    }
    for (auto& line : lines) line.erase(line.find_last_not_of(' ') + 1);
    return lines;
}

class FontsTest : public testing::Test {
 protected:
    Fonts fonts{FontFolder()};
    Atlas atlas =
        SmallAtlas().Add("Test/Stripes", 9, 9, [](int x, int) { return x % 2 ? ~0u : 255u; }).Load();

    std::vector<Quad> Draw(const TextLayout& text, const TextStyle& style, Painter& painter, float scale) {
        std::vector<Quad> quads;
        fonts.Draw(text, style, {{0, painter.Size().y}, scale}, painter, quads);
        painter.Clear(Color::Black());
        painter.Draw(quads, {});
        painter.Present();
        return quads;
    }
};

TEST_F(FontsTest, BreaksLinesAtSpacesAndOnlyThenInWords) {
    using Expected = std::vector<std::string>;
    struct Case {
        const char* text;
        float width;
        Expected lines;
    } cases[] = {
        {"Fill up and keep merging.", 1000, {"Fill up and keep merging."}},
        {"Fill up and keep merging.", 300, {"Fill up and", "keep merging."}},
        {"Merge on. Two alike make one!", 400, {"Merge on.", "Two alike make one!"}},
        {"He said “Monday.” Which Monday?", 400, {"He said “Monday.”", "Which Monday?"}},
        {"One. Two. Three. Four and five.", 400, {"One. Two. Three.", "Four and five."}},
        {"one\n\ntwo", 300, {"one", "", "two"}},
        {"a Pneumonoultramicroscopic b", 300, {"a", "Pneumonoultra", "microscopic b"}},
        {"W", 1, {"W"}},
        {"wide   \n", 120, {"wide"}},
        {"never broken", 0, {"never broken"}},
        {"bad \xFF\xC3( \xF0\x9F", 1000, {"bad ��( �"}},
        {"", 300, {}},
        {"all-inclusive holidays", 190, {"all-", "inclusive", "holidays"}},
        {"日本語", 90, {"日本", "語"}},
        {"いちょう。", 130, {"いちょ", "う。"}},
        {"「はい」", 90, {"「は", "い」"}},
        {"今日は何を作りますか？", 300, {"今日は何を", "作りますか？"}},
        {"りんごの花をほしがってる。", 400, {"りんごの", "花をほしがってる。"}},
        {"観覧車をつくろう！", 300, {"観覧車を", "つくろう！"}},
        {"ほうをずっと見ていました。", 330, {"ほうをずっと", "見ていました。"}},
    };
    for (const Case& c : cases) EXPECT_EQ(Lines(fonts.Lay(c.text, {}, {c.width, 500})), c.lines) << c.text;
    EXPECT_EQ(Lines(fonts.Lay("Fill up and keep merging.", {.Align = TextAlign::Left}, {300, 500})),
              Expected({"Fill up and keep", "merging."}))
        << "only centred lines are balanced";
    EXPECT_EQ(Lines(fonts.Lay("Fill up and keep merging.", {.Align = TextAlign::Left, .Balance = true},
                              {300, 500})),
              Expected({"Fill up and", "keep merging."}))
        << "unless content asks for it";
}

TEST_F(FontsTest, ALineIsAsWideAsItIsAlone) {
    auto width = [&](const char* text) { return fonts.Lay(text, {}, {1000, 500}).Size.x; };
    EXPECT_EQ(width("a pencil.\nVery"), width("a pencil."));
    EXPECT_EQ(width("a pencil.\n\nTry"), width("a pencil."));
}

/// The letters as they stand on the screen, from the left; emoji and accents after their first letter.
std::string OnScreen(TextLayout text) {
    std::ranges::stable_sort(text.Letters, {}, &TextLayout::Letter::X);
    std::string line;
    for (auto& letter : text.Letters) AppendLetter(line, letter.Code);
    return line;
}

TEST_F(FontsTest, HasTheLettersOfAllLanguagesThatGuildsSpeak) {
    std::vector<std::string> texts = {"Żółć, gęślą jaźń", "Hoş geldin, İpek ığ", "Ελληνικά", "ברוכים",
                                      "𝓐𝓷𝓷𝓪 𝟙"};
    for (auto& [code, name] : game::CommonCultureLanguageIsoCodes()) texts.push_back(name);
    for (const std::string& text : texts) {
        for (FontWeight weight : {FontWeight::Medium, FontWeight::SemiBold, FontWeight::Bold}) {
            TextLayout layout = fonts.Lay(text, {.Weight = weight}, {1000, 100});
            EXPECT_FALSE(layout.Glyphs.empty());
            for (auto& glyph : layout.Glyphs) EXPECT_NE(glyph.Id, 0u) << text << " shows a box";
        }
    }
}

TEST_F(FontsTest, ReadsEachScriptFromItsSide) {
    std::pair<const char*, const char*> cases[] = {
        {"אבג", "גבא"},
        {"Go אב 12 now", "Go 12 בא now"},
        {"אב 12, Go!", "!Go ,12 בא"},
        // Nobody's name turns what others have written.
        {"Max\u202E has joined", "Max\u202E has joined"},
        {"\u2067Max\u200F: 5", "\u2067Max\u200F: 5"},
    };
    for (auto [text, expected] : cases) EXPECT_EQ(OnScreen(fonts.Lay(text, {}, {1000, 100})), expected);
    std::string name = Fonts::Escaped("אב");
    TextLayout text = fonts.Lay(Fonts::ReadMarkup(name + " 5 joined " + name + " (7)."), {}, {1000, 100});
    EXPECT_EQ(OnScreen(text), "בא 5 joined בא (7).");
    text = fonts.Lay("אבגד אבגד אבגד", {.Align = TextAlign::Left}, {200, 200});
    EXPECT_NEAR(text.Letters.front().X + text.Letters.front().Advance, 200, 0.01)
        << "lines begin at the right";
}

TEST_F(FontsTest, ArabicLettersJoin) {
    auto glyphs = [&](const std::string& text) { return fonts.Lay(text, {}, {1000, 100}).Glyphs; };
    EXPECT_NE(glyphs("ب")[0].Id, glyphs("بب")[0].Id);
    TextLayout broken = fonts.Lay(Fonts::ReadMarkup("ب<color=#FF0000>ب</color>"), {}, {1000, 100});
    EXPECT_NE(broken.Glyphs[0].Id, glyphs("ب")[0].Id) << "also where the colour changes";
    TextLayout joined = fonts.Lay("لا", {}, {1000, 100});
    ASSERT_EQ(joined.Glyphs.size(), 1u);
    EXPECT_NEAR(joined.PlaceBefore(1).x, joined.Letters[0].X, 0.01) << "a caret may stand within";
    EXPECT_LT(joined.PlaceBefore(2).x, joined.PlaceBefore(1).x);
}

TEST_F(FontsTest, EmojiArePictures) {
    TextStyle style;
    style.Outline = 4;
    Painter painter(400, 100, atlas);
    for (std::string emoji : {"❤️", "👨‍👩‍👧", "🇩🇪", "👍🏽", "1️⃣"}) {
        TextLayout text = fonts.Lay(emoji, style, {400, 100});
        ASSERT_EQ(text.Glyphs.size(), 1u) << emoji;
        Draw(text, style, painter, 1);
        auto hasColor = [&](int x) {
            Color pixel = painter.PixelAt(x, 48);
            return std::abs(pixel.r - pixel.b) > 0.3f;
        };
        EXPECT_TRUE(hasColor(185) || hasColor(200)) << emoji;
    }
}

TEST_F(FontsTest, OutlinesHaveNoHoles) {
    TextStyle style{.Size = 62, .Weight = FontWeight::Bold, .Outline = 8, .OutlineColor = Color::White()};
    Painter painter(100, 100, atlas);
    for (std::string letter : {"8", "a", "o", "x"}) {
        TextLayout text = fonts.Lay(letter, style, {100, 100});
        Draw(text, style, painter, 1);
        int changes = 0;
        for (int y = 1; y < 100; ++y)
            changes += (painter.PixelAt(50, y).r > 0.5f) != (painter.PixelAt(50, y - 1).r > 0.5f);
        EXPECT_EQ(changes, 2) << letter;
    }
}

TEST_F(FontsTest, LivesWithAnyText) {
    auto many = [](const std::string& text, int count) {
        std::string all;
        for (int i = 0; i < count; ++i) all += text;
        return all;
    };
    std::string anything;
    for (int i = 0; i < 20'000; ++i) anything += static_cast<char>(i * 7919 % 251 + i % 5);
    TextStyle style;
    style.Shrink = true;
    for (const std::string& text :
         {anything, "a" + many("\u0301", 10'000), many("\u202B\u2067", 5'000) + "a", many("👨‍", 5'000),
          many("क्", 5'000), many("ﷺا", 5'000), many("\uE000", 5'000), many("(א", 5'000)}) {
        TextLayout layout = fonts.Lay(text, style, {400, 100});
        for (auto& letter : layout.Letters) ASSERT_TRUE(std::isfinite(letter.X));
    }
    float plain = fonts.Lay("a", {}, {400, 100}).Size.x;
    EXPECT_EQ(fonts.Lay("a" + many("\u0301", 1000), {}, {400, 100}).Size.x, plain);
    EXPECT_LE(fonts.Lay("a" + many("\u0301", 1000), {}, {400, 100}).Glyphs.size(), 4u)
        << "a pile that stays low";
}

TEST_F(FontsTest, AlignsAndShrinksIntoTheBox) {
    TextStyle style;
    style.Align = TextAlign::Right;
    style.Rise = TextRise::Top;
    TextLayout text = fonts.Lay("Watch", style, {400, 200});
    EXPECT_NEAR(text.Letters.back().X + text.Letters.back().Advance, 400, 0.01);
    EXPECT_GT(text.Letters.front().Baseline, 200 - style.Size);

    style.Shrink = true;
    text = fonts.Lay("Congratulations to you", style, {260, 60});
    EXPECT_LE(text.Size.x, 260);
    EXPECT_LE(text.Size.y, 60);
    EXPECT_LT(text.Letters.front().Size, 42);
    EXPECT_GE(text.Letters.front().Size, 21);
    EXPECT_EQ(fonts.Lay("Hi", style, {260, 60}).Letters.front().Size, 42);
}

TEST_F(FontsTest, ALongNameEndsWhereTheRoomDoes) {
    TextStyle style;
    const float room = fonts.Lay("Wilhelmina of", style, {}).Size.x;
    EXPECT_EQ(fonts.Shortened("Wilhelmina", style, room), "Wilhelmina");
    EXPECT_EQ(fonts.Shortened("Wilhelmina of Tarrowin", style, room), "Wilhelmina…");
    EXPECT_EQ(fonts.Shortened("Wilhelmina", style, 1), "…");
    const std::string family = "👨‍👩‍👧";
    EXPECT_EQ(fonts.Shortened(family + family + family, style, fonts.Lay(family + "…", style, {}).Size.x + 9),
              family + "…");
    style.Shrink = true;
    EXPECT_EQ(fonts.Shortened("Wilhelmina of Ta", style, room), "Wilhelmina of Ta");
    EXPECT_EQ(fonts.Shortened("Wilhelmina of Tarrowin", style, room), "Wilhelmina of Tar…");
}

TEST_F(FontsTest, LettersCoverTheSamePlacesAtEveryScale) {
    TextStyle style;
    style.Outline = 4;
    TextLayout text = fonts.Lay("Level 7", style, {300, 100});
    float left = text.Letters.front().X, right = text.Letters.back().X + text.Letters.back().Advance;
    for (float scale : {0.3f, 1.0f, 2.7f}) {
        Painter painter(static_cast<int>(300 * scale), static_cast<int>(100 * scale), atlas);
        float first = 1e9f, last = 0;
        for (const Quad& quad : Draw(text, style, painter, scale)) {
            first = std::min(first, (quad.X - quad.Width / 2) / scale);
            last = std::max(last, (quad.X + quad.Width / 2) / scale);
        }
        EXPECT_NEAR(first, left - 2, 1.5 / scale + 2) << scale;
        EXPECT_NEAR(last, right + 2, 1.5 / scale + 2) << scale;
    }
}

TEST_F(FontsTest, AGrowingTextMakesNewLettersOnlyAtRest) {
    Painter painter(400, 200, atlas);
    TextStyle style;
    TextLayout text = fonts.Lay("Pop", style, {300, 100});
    auto isSharp = [&](float scale) {
        for (const Quad& quad : Draw(text, style, painter, scale)) {
            if (quad.Width != quad.Part.Width) return false;
        }
        return true;
    };
    EXPECT_TRUE(isSharp(1)) << "the first picture is as good as any";
    int sharp = 0;
    for (float scale = 0.9f; scale < 1.3f; scale += 0.02f) sharp += isSharp(scale);
    EXPECT_LE(sharp, 3) << "now and then, when no letters of a similar size exist";
    int version = painter.LettersVersion();
    EXPECT_TRUE(isSharp(1.3f) || isSharp(1.3f)) << "it has come to rest";
    EXPECT_EQ(painter.LettersVersion(), version);
}

TEST_F(FontsTest, ARepeatedFrameAllocatesNothing) {
    Painter painter(400, 200, atlas);
    TextStyle style;
    style.Shadow = 4;
    std::vector<Quad> quads = Draw(fonts.Lay("Merge", style, {300, 100}), style, painter, 1);
    quads.emplace_back().Width = quads.back().Height = 50;
    quads.push_back(quads.back());
    quads.back().Picture = &atlas.Pictures()[0];
    std::vector<Rect> clips = {{0, 0, 100, 100}};
    quads.front().Clip = 0;
    auto frame = [&] {
        painter.Clear(Color::Black());
        painter.Draw(quads, clips);
        painter.Present();
    };
    frame();
    Allocations allocations;
    for (int i = 0; i < 3; ++i) frame();
    EXPECT_EQ(allocations.Count(), 0);
}

/// The runs in short: each one's text, then what differs from the style.
std::string Described(const std::vector<TextRun>& runs) {
    std::ostringstream text;
    for (const TextRun& run : runs) {
        text << "[" << run.Text;
        if (run.Size) text << " size " << run.Size;
        if (run.Color) text << " color " << std::hex << ToTint(*run.Color) << std::dec;
        if (run.Weight) text << " bold";
        if (!run.Link.empty()) text << " link " << run.Link;
        text << "]";
    }
    return text.str();
}

TEST(Markup, ReadsOnlyWholeKnownTags) {
    std::pair<const char*, const char*> cases[] = {
        {"plain", "[plain]"},
        {"a <b>bold</b> word", "[a ][bold bold][ word]"},
        {"<size=50>big <color=#FF0000>red</color></size>", "[big  size 50][red size 50 color ff0000ff]"},
        {"<color=#11223344>c</color>", "[c color 11223344]"},
        {"<link=shop>go</link>", "[go link shop]"},
        {"<b>one<link=x>two</b>three</link>", "[one bold][two bold link x][three</link>]"},
        {"a < b > c", "[a < b > c]"},
        {"<i>x</i>", "[<i>x</i>]"},
        {"<b>never closed", "[<b>never closed]"},
        {"</b>never opened", "[</b>never opened]"},
        {"<color=red>x</color>", "[<color=red>x</color>]"},
        {"<size=-1>x</size><size=nan>y</size>", "[<size=-1>x</size><size=nan>y</size>]"},
        {"", ""},
    };
    for (auto [text, expected] : cases) EXPECT_EQ(Described(Fonts::ReadMarkup(text)), expected) << text;
}

TEST(Markup, EscapedTextIsReadBackAsItWas) {
    for (std::string name : {"Ann", "<b>Ann</b>", "\\<b>", "a\\", "\\\\<<size=9>", "x > y"}) {
        auto runs = Fonts::ReadMarkup("<b>" + Fonts::Escaped(name) + "</b>!");
        ASSERT_EQ(runs.size(), 2u) << name;
        EXPECT_EQ(runs[0].Text, name);
        EXPECT_EQ(runs[1].Text, "!");
    }
}

TEST(FontFiles, AMissingOneIsNamed) {
    try {
        Fonts fonts("no/such/folder");
        FAIL();
    } catch (const std::exception& e) {
        std::string message = e.what();
        EXPECT_NE(message.find("no/such/folder/Fredoka_500Medium.ttf"), message.npos) << message;
        EXPECT_EQ(message.find('\n'), message.npos);
    }
}

}  // namespace
