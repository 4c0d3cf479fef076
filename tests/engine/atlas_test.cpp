#include "engine/paint/Atlas.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/art/PackArt.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// A small world of art in a folder of its own. Its one emoji is a red square of 8 pixels in the middle
/// of 16.
class AtlasTest : public testing::Test {
 protected:
    void SetUp() override {
        _folder = FreshFolder();
        std::filesystem::create_directories(_folder / "art/shapes");
        std::filesystem::create_directories(_folder / "emojis");
        Write("emojis/1f6e1-fe0f.svg", Svg(16, R"(<rect x="4" y="4" width="8" height="8" fill="#FF0000"/>)"));
        Write("art/shapes/frame.svg",
              Svg(16, R"(<rect width="16" height="16" fill="#00FF00"/>)", R"(data-border="4 5 6 7")"));
        Write("art/shapes/tile.svg",
              Svg(16, R"(<rect width="16" height="16" fill="#00FF00"/>)", R"(data-overhang="2")"));
        Write("art/shapes/sign.svg",
              Svg(16, R"(<rect width="16" height="16" fill="#00FF00"/>)", R"(data-shows="9 9 4")"));
        Write("art/shapes/thing.svg", Svg(16, R"(<rect x="4" y="8" width="8" height="4" fill="#00FF00"/>)"));
        Write("art/shapes/colors.json", R"({"green": ["#00FF00"], "blue": ["#0000FF"]})");
    }
    void TearDown() override { std::filesystem::remove_all(_folder); }

    static std::string Svg(int size, const std::string& content, const std::string& attributes = "") {
        std::string side = std::to_string(size);
        return R"(<svg xmlns="http://www.w3.org/2000/svg" width=")" + side + R"(" height=")" + side + "\" " +
               attributes + ">" + content + "</svg>";
    }
    void Write(const std::string& file, const std::string& text) { std::ofstream(_folder / file) << text; }
    std::vector<std::string> Pack() {
        return art::PackArt(_folder / "art", _folder / "emojis", _folder / "atlas");
    }
    std::string Packed() {
        std::string all;
        for (const std::string& fault : Pack()) all += fault.substr(_folder.string().size() + 1) + "\n";
        return all;
    }

    std::filesystem::path _folder;
};

/// The colour at a place of the picture, counted from its top left corner in pixels of the full size.
std::uint32_t ColorAt(const Atlas& atlas, Sprite sprite, int x, int y, int level = 0) {
    const Atlas::Level& picture = atlas.Unpack(*sprite.Get(), level);
    const std::uint8_t* pixel = &picture.Pixels[4 * ((y >> level) * picture.Width + (x >> level))];
    return pixel[0] << 24 | pixel[1] << 16 | pixel[2] << 8 | pixel[3];
}

TEST_F(AtlasTest, ReadsBackWhatWasPacked) {
    Write("art/UI.json", R"({
        "Emoji": { "Size": 32, "Shadow": 4 },  // four units a pixel
        "Sprites": {
            "shield": "🛡️",
            "same": "🛡️",
            "flat": { "Picture": "🛡", "Shadow": 0 },
            "dyed": { "Picture": "🛡", "Color": "blue" },
            "thing": { "Picture": "thing.svg", "Size": 32 },
            "frame": { "Picture": "frame.svg", "Color": "blue" },
            "tile": "tile.svg",
            "sign": { "Picture": "sign.svg", "Shows": "🛡" },
            "empty sign": "sign.svg",
        }
    })");
    ASSERT_EQ(Packed(), "");
    Atlas atlas(_folder / "atlas");
    Sprite flat = atlas.Find("UI/flat"), shield = atlas.Find("UI/shield"), frame = atlas.Find("UI/frame");
    ASSERT_TRUE(flat && shield && frame);
    EXPECT_FALSE(atlas.Find("shield"));

    EXPECT_EQ(flat.Size(), Vector2(32, 32));
    EXPECT_EQ(flat->Trimmed, (Rect{0, 0, 32, 32})) << "its transparent margin does not make it smaller";
    EXPECT_EQ(flat->Width, 8);
    for (int level : {0, 1, 2})
        EXPECT_EQ(ColorAt(atlas, flat, 0, 0, level), 0xFF0000FF) << "the edge stays clean on level " << level;
    EXPECT_FALSE(shield->Opaque);

    EXPECT_EQ(shield.Size(), Vector2(32, 32)) << "a shadow does not move the thing above it";
    EXPECT_LT(shield->Trimmed.y, 0);
    const auto* pixels = &atlas.Unpack(*shield.Get(), 0);
    EXPECT_EQ(&atlas.Unpack(*atlas.Find("UI/same").Get(), 0), pixels) << "the same picture is packed once";
    EXPECT_NE(&atlas.Unpack(*flat.Get(), 0), pixels);
    Sprite dyed = atlas.Find("UI/dyed"), thing = atlas.Find("UI/thing");
    EXPECT_GT(ColorAt(atlas, dyed, dyed->Width / 2, dyed->Height / 2) >> 8 & 0xFF, 200u) << "red became blue";
    EXPECT_EQ(thing.Size(), Vector2(32, 16)) << "its longer side is as long as the table says";

    EXPECT_EQ(atlas.Find("UI/tile").Size(), Vector2(12, 12));
    EXPECT_EQ(atlas.Find("UI/tile")->Trimmed, (Rect{-2, -2, 16, 16})) << "it reaches over its neighbours";

    Sprite sign = atlas.Find("UI/sign"), emptySign = atlas.Find("UI/empty sign");
    EXPECT_EQ(ColorAt(atlas, sign, 9, 9), 0xFF0000FF) << "an emoji lies on it";
    EXPECT_EQ(ColorAt(atlas, sign, 1, 1), 0x00FF00FF);
    EXPECT_EQ(ColorAt(atlas, emptySign, 9, 9), 0x00FF00FF);

    EXPECT_TRUE(frame->Opaque);
    EXPECT_EQ(frame->Nine.Left, 4);
    EXPECT_EQ(frame->Nine.Top, 7);
    EXPECT_EQ(ColorAt(atlas, frame, 8, 8), 0x0000FFFF) << "in the colour that the table names";
}

TEST_F(AtlasTest, NamesEveryFaultAndItsPlace) {
    Write("art/Bad.json", "{\n  \"Sprites\": {\n    \"a\" \"b\"\n  }\n}");
    Write("art/shapes/odd.svg", Svg(15, "<rect width='9' height='9'/>"));
    Write("art/shapes/empty.svg", Svg(16, ""));
    Write("art/shapes/huge.svg", Svg(100'000, ""));
    Write("art/UI.json", R"({ "Emojis": {}, "Sprites": {
        "twice": "frame.svg",
        "twice": "frame.svg",
        "lost": "lost.svg",
        "apple": "🍎",
        "odd": "odd.svg",
        "empty": "empty.svg",
        "pale": { "Picture": "frame.svg", "Color": "pale" },
        "big": { "Picture": "🛡️", "Size": "big", "Glow": 3 },
        "nothing": {},
        "huge": "huge.svg",
        "dark": { "Picture": "🛡️", "Shadow": 1e9 }
    } })");
    EXPECT_EQ(Packed(),
              "art/Bad.json: line 3, column 9: syntax error\n"
              "art/UI.json: line 3: \"twice\" stands there twice, first in line 2\n"
              "art/UI.json: unknown key \"Emojis\"\n"
              "art/UI.json: line 9: \"big\": Size should be a number, not below 0\n"
              "art/UI.json: line 9: \"big\": Glow is not known here\n"
              "art/UI.json: line 10: \"nothing\" names no picture\n"
              "art/UI.json: line 4: \"lost\": lost.svg: there is no shape of this name\n"
              "art/UI.json: line 5: \"apple\": 🍎: the art package has no emoji 1f34e\n"
              "art/UI.json: line 6: \"odd\": odd.svg: width and height should be multiples of 4\n"
              "art/UI.json: line 7: \"empty\": empty.svg: shows nothing\n"
              "art/UI.json: line 8: \"pale\": frame.svg: colors.json has no colour \"pale\"\n"
              "art/UI.json: line 11: \"huge\": huge.svg: needs a width and a height, 4096 at most\n"
              "art/UI.json: line 12: \"dark\": 🛡️: its Shadow is larger than itself\n");
    EXPECT_FALSE(std::filesystem::exists(_folder / "atlas"));
}

TEST_F(AtlasTest, TakesInTablesOfTheBuildWhoseFaultsLieWithTheirAuthors) {
    Write("art/UI.json", R"({ "Sprites": { "frame": "frame.svg" } })");
    std::filesystem::create_directories(_folder / "made");
    auto pack = [&](const std::string& name) {
        Write("made/UI.json",
              R"({ "Sprites": { ")" + name + R"(": { "Picture": "tile.svg", "Place": "items: Tile" } } })");
        return art::PackArt(_folder / "art", _folder / "emojis", _folder / "atlas", _folder / "made");
    };
    const std::string first = (_folder / "art/UI.json").string() + ": line 1: \"frame\"";
    EXPECT_EQ(pack("frame"), std::vector<std::string>{"items: Tile: its sprite has the name of " + first});
    EXPECT_EQ(pack("tile"), std::vector<std::string>{});
    EXPECT_TRUE(Atlas(_folder / "atlas").Find("UI/tile"));
}

TEST_F(AtlasTest, RefusesADamagedAtlas) {
    EXPECT_THROW(Atlas(_folder / "atlas"), std::runtime_error);
    Write("art/UI.json", R"({ "Sprites": { "frame": "frame.svg" } })");
    ASSERT_EQ(Packed(), "");
    using std::filesystem::perms;
    const auto pixels = _folder / "atlas/pixels.zst";
    EXPECT_NE(std::filesystem::status(pixels).permissions() & perms::others_read, perms::none)
        << "whoever built it, others may play";
    {
        std::fstream(pixels).seekp(10) << "damaged";
        Atlas atlas(_folder / "atlas");
        EXPECT_THROW(atlas.Unpack(*atlas.Find("UI/frame").Get(), 0), std::runtime_error);
    }
    std::filesystem::resize_file(pixels, 10);
    EXPECT_THROW(Atlas(_folder / "atlas"), std::runtime_error);
}

}  // namespace
