#include <gtest/gtest.h>

#include "animals/dressing/CustomizationData.h"
#include "engine/app/App.h"
#include "engine/art/Image.h"
#include "engine/content/Content.h"
#include "support/Game.h"
#include "support/WorldTest.h"
#include "tools/CheatUI.h"

using namespace game;

namespace {

std::vector<std::string> PicturesIn(const std::filesystem::path& folder) {
    std::vector<std::string> names;
    for (auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().extension() == ".png") names.push_back(file.path().stem());
    std::ranges::sort(names);
    return names;
}

TEST(SnapshotsTest, EachThingToWearIsWholeInItsPicture) {
    Game game("Snapshots");
    std::vector<std::string> things{"Lulu", "Wanda", "Selma", "Hugo", "Otto", "Rufus"};
    for (auto& accessory : App::Content().All<CustomizationData>())
        if (!accessory->IsNothing) things.push_back(accessory->Name());
    std::ranges::sort(things);
    game.Until([&] { return PicturesIn(game.Folder()).size() == things.size(); });
    game.Frames(3);
    EXPECT_EQ(PicturesIn(game.Folder()), things);
    for (auto& thing : things) {
        const art::Image picture = art::LoadImage(game.Folder() / (thing + ".png"));
        ASSERT_EQ(picture.Width, 512);
        ASSERT_EQ(picture.Height, 512);
        const auto [x, y, width, height] = art::VisiblePart(picture, 1);
        EXPECT_TRUE(x > 0 && y > 0 && x + width < 512 && y + height < 512) << thing << " is cut off";
        EXPECT_GT(std::max(width, height), 300) << thing << " is small";
    }
}

struct SnapshotTest : WorldTest {
    std::string At(const art::Image& picture, int x, int y) const {
        const std::uint8_t* pixel = picture.At(x, y);
        return DescribedColor({pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f}) + "/" +
               std::to_string(pixel[3]);
    }
};

TEST_F(SnapshotTest, APictureHasItsColoursAndNothingOfTheOneBefore) {
    Make(R"({ "children": [
        { "name": "camera", "position": [0, 0, -10], "Camera": { "orthographicSize": 13 } },
        { "name": "things", "CustomizationScreenshotMaker": { "camera": "camera", "width": 64, "height": 32 }, "children": [
            { "name": "hats/red", "active": false, "position": [-3, 0], "SpriteRenderer": { "sprite": "UI/White", "size": [4, 4], "color": "#FF0000" } },
            { "name": "glass", "active": false, "position": [3, 0], "SpriteRenderer": { "sprite": "UI/White", "size": [4, 4], "color": "#00FF00" } },
            { "name": "glass", "active": false, "position": [3, 0], "SpriteRenderer": { "sprite": "UI/White", "size": [4, 4], "color": "#FF00FF80" } } ] } ] })");
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(PicturesIn(Folder), (std::vector<std::string>{"glass", "hats_red"}));
    const art::Image red = art::LoadImage(Folder / "hats_red.png"),
                     glass = art::LoadImage(Folder / "glass.png");
    EXPECT_EQ(red.Height, 32);
    EXPECT_EQ(At(red, 16, 16), "FF0000/255");
    EXPECT_EQ(red.At(48, 16)[3], 0);
    EXPECT_EQ(glass.At(16, 16)[3], 0);
    EXPECT_EQ(At(glass, 48, 16), "FF00FF/128") << "of two things with one name the later picture stays";
}

TEST_F(SnapshotTest, APanelForCheatsIsGoneAtOnce) {
    Make(R"({ "name": "cheats", "CheatUI": {} })");
    Frame();
    EXPECT_EQ(App::World().Root().ChildCount(), 0u);
}

}  // namespace
