#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/draw/Burst.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ScreenBlur.h"
#include "engine/draw/Stage.h"
#include "engine/draw/TileMap.h"
#include "engine/input/Picking.h"
#include "engine/paint/Atlas.h"
#include "engine/sound/AudioSource.h"
#include "support/Allocations.h"
#include "support/WorldTest.h"

using namespace engine;

namespace {

TEST_F(WorldTest, CamerasSeeAndPointAtTheSamePlaces) {
    auto& board = MakeA<Camera>(R"({ "position": [3, 4, -10], "Camera": { "orthographicSize": 11.7 } })");
    auto& park = MakeA<Camera>(
        R"({ "position": [5, 0, 5], "Camera": { "orthographicSize": 11.7, "direction": "Park" } })");
    // One unit is 100 on the screen beside its object, which is 16 away.
    auto& ahead = MakeA<Camera>(
        R"({ "position": [100, 0, 100], "Camera": { "direction": "Ahead", "perspective": { "Distance": 16 } } })");
    struct Case {
        const char* name;
        const Camera& camera;
        Vector3 point;
        Vector2 screen;
    };
    const float side = 100 / std::sqrt(2.0f), down = 100 / std::sqrt(6.0f);  // one unit is 100 on the screen
    const Case cases[] = {
        {"the board's middle", board, {3, 4}, {540, 1170}},
        {"right and up on the board", board, {5, 7}, {740, 1470}},
        {"the park's middle", park, {5, 0, 5}, {540, 1170}},
        {"along x: to the left, and nearer", park, {6, 0, 5}, {540 - side, 1170 - down}},
        {"along z: to the right, and nearer", park, {5, 0, 6}, {540 + side, 1170 - down}},
        {"ahead, at the camera's object", ahead, {100, 0, 100}, {540, 1842 - 1100}},
        {"to the right, twice as far from the eye", ahead, {104, 0, 116}, {540 + 200, 1842 - 550}},
    };
    for (auto& [name, camera, point, screen] : cases) {
        ExpectNear(Vector3(camera.WorldToScreen(point).xy()), Vector3(screen), name);
        ExpectNear(camera.ScreenToGround(screen), point, name);
        ExpectNear(Vector3(camera.WorldToScreen(camera.ScreenToWorld(screen)).xy()), Vector3(screen), name);
    }
    EXPECT_GT(park.WorldToScreen({5, 1, 5}).y, 1170) << "up is up";
}

TEST_F(WorldTest, NearerThingsCoverFartherOnes) {
    Make(R"({ "Camera": { "orthographicSize": 10, "direction": "Park" } })");
    // All at the same place of the screen. The last two stand farther away, one of them lifted high up.
    const char* thing = R"(, "SpriteRenderer": { "sprite": "Tilemaps/board_1", "size": [4, 4], "color": )";
    Make(std::string(R"({ "position": [1, 0, 1])") + thing + "\"#FF0000\" } }");
    Make(std::string(R"({ "position": [0, 0, 0])") + thing + "\"#00FF00\" } }");
    SceneObject& lifted = Make(std::string(R"({ "position": [-2, 3, -2])") + thing + "\"#0000FF\" } }");
    Frame();
    EXPECT_EQ(Pixel(300, 390).substr(2), "0000");
    lifted.SetPosition({2, 3, 2});
    Frame();
    EXPECT_EQ(Pixel(300, 390).substr(0, 4), "0000");
}

TEST_F(WorldTest, OnlyWhatIsSeenMakesANewPicture) {
    Make(R"({ "Camera": { "orthographicSize": 10 } })");
    SceneObject& thing = Make(R"({ "SpriteRenderer": { "sprite": "UI/Check", "size": [1, 1] } })");
    Frame();
    auto drawn = [&](Vector3 place) {
        thing.SetPosition(place);
        return App::Stage().DrawChanges();
    };
    EXPECT_TRUE(drawn({1, 0}));
    EXPECT_TRUE(drawn({50, 0})) << "it leaves the view";
    EXPECT_FALSE(drawn({60, 0})) << "it moves beside the view";
    EXPECT_TRUE(drawn({0, 0})) << "it comes back";
    SceneObject& wall = Make(
        R"({ "position": [0, 0, -1], "SpriteRenderer": { "sprite": "Backgrounds/sky", "size": [40, 40] } })");
    EXPECT_TRUE(App::Stage().DrawChanges());
    EXPECT_FALSE(drawn({2, 0})) << "it moves behind what covers everything";
    wall.SetActive(false);
    EXPECT_TRUE(App::Stage().DrawChanges());
    SceneObject& blur = Make(R"({ "ScreenBlur": {} })");
    EXPECT_TRUE(App::Stage().DrawChanges());
    EXPECT_FALSE(drawn({3, 0})) << "it moves behind a full blur, which was taken once";
    blur.SetActive(false);
    EXPECT_TRUE(App::Stage().DrawChanges());
    App::Stage().DrawAnyway();
    EXPECT_TRUE(App::Stage().DrawChanges()) << "the display lost the picture";
}

TEST_F(WorldTest, FramesKeepTheirCornersInTheWorld) {
    Make(R"({ "Camera": { "orthographicSize": 10 } })");  // 39 pixels a unit
    Make(R"({ "SpriteRenderer": { "sprite": "UI/Board_Frame", "size": [7, 9] } })");
    Frame();
    auto parts = App::Stage().Quads();
    ASSERT_EQ(parts.size(), 9u);
    float corner = parts[0].Picture->Nine.Left / 137 * 39;
    EXPECT_NEAR(parts[0].Width, corner, 0.01f);
    EXPECT_NEAR(parts[1].Width, 7 * 39 - 2 * corner, 0.01f);
}

TEST_F(WorldTest, TilesOnTheGroundLeaveNoGaps) {
    Make(R"({ "TileMap": { "lies": "OnGround", "tiles": { "g": ["Tilemaps/grass_1", "Tilemaps/grass_2"] },
        "areas": [{ "From": [-30, -30], "Size": [60, 60], "Rows": ["g"] }] } })");
    auto& camera = MakeA<Camera>(R"({ "Camera": { "direction": "Park" } })");
    for (float size : {8.0f, 11.7f, 16.0f}) {
        camera.SetOrthographicSize(size);
        Frame();
        float darkest = 1;
        for (int x = 260; x < 340; ++x) {
            for (int y = 360; y < 420; ++y) darkest = std::min(darkest, App::Painter().PixelAt(x, y).g);
        }
        EXPECT_GT(darkest, 0.8f) << "the black behind them shows through at " << size;
    }
}

TEST_F(WorldTest, TilesStandWhereTheirCellsAre) {
    auto& board = MakeA<TileMap>(R"({ "position": [10, 20], "TileMap": {
        "tiles": { "a": ["Tilemaps/board_1", "Tilemaps/board_2"], "w": ["Tilemaps/snow_1"] },
        "areas": [{ "From": [0, 2], "Size": [3, 3], "Rows": ["a"] }, { "From": [-1, 2], "Rows": ["w w", "w"] }] } })");
    auto& park = MakeA<TileMap>(R"({ "TileMap": { "lies": "OnGround", "cellSize": 2,
        "tiles": { "a": ["Tilemaps/grass_1"], "w": ["Tilemaps/snow_1"] },
        "areas": [{ "From": [-1, -1], "Rows": ["aaw", "a"] }] } })");
    struct Case {
        const TileMap& map;
        Vector2Int cell;
        Vector3 center;
        const char* tile;
    };
    const Case cases[] = {
        {board, {0, 2}, {10.5f, 22.5f}, "board_1"}, {board, {0, 1}, {10.5f, 21.5f}, "board_2"},
        {board, {2, 0}, {12.5f, 20.5f}, "board_1"}, {board, {1, 2}, {11.5f, 22.5f}, "snow_1"},
        {board, {-1, 1}, {9.5f, 21.5f}, "snow_1"},  {board, {3, 0}, {13.5f, 20.5f}, ""},
        {park, {-1, -1}, {-1, 0, -1}, "grass_1"},   {park, {-1, 1}, {-1, 0, 3}, "snow_1"},
        {park, {0, -1}, {1, 0, -1}, "grass_1"},     {park, {0, 0}, {1, 0, 1}, ""},
    };
    for (auto& [map, cell, center, tile] : cases) {
        EXPECT_EQ(map.CenterOf(cell), center);
        EXPECT_EQ(map.CellAt(center + Vector3(-0.4f, -0.4f, -0.4f)), cell);
        EXPECT_EQ(map.Tile(cell).Name(), tile) << cell.x << ", " << cell.y;
    }
    board.SetTile({3, 0}, App::Atlas().Find("Tilemaps/path_1"));
    board.SetTile({2, 0}, {});
    EXPECT_EQ(board.Tile({3, 0}).Name(), "path_1");
    EXPECT_FALSE(board.Tile({2, 0}));
}

/// Cells of a staircase that have a soft edge: its notches are filled, its end is round, the tiles stay.
TEST_F(WorldTest, SoftTilesEndAlongBends) {
    auto& map = MakeA<TileMap>(R"({ "TileMap": {
        "tiles": { "g": ["Tilemaps/dry_grass_1"], "p": ["Tilemaps/snow_1"] },
        "soft": { "p": { "Piece": "Tilemaps/snow_path_edge", "On": "g" } },
        "areas": [{ "From": [-9, 9], "Size": [18, 18], "Rows": ["g"] },
                  { "From": [-4, 4], "Rows": ["ppp", "ppp", "ppppp", "  ppp", "  ppppp", "    ppp", "    ppp"] },
                  { "From": [2, 6], "Rows": ["p"] }] } })");
    auto& camera = MakeA<Camera>(R"({ "Camera": { "orthographicSize": 10 } })");
    auto isPath = [&](Vector2 cells) {
        Vector2 at = camera.WorldToScreen(Vector3(cells)).xy();
        Color color = App::Painter().PixelAt(int(120 + at.x / 3), int(780 - at.y / 3));
        return color.b > color.r;
    };
    Frame();
    EXPECT_TRUE(isPath({-0.5f, 1.5f})) << "in the middle";
    EXPECT_TRUE(isPath({-0.8f, 3.2f})) << "in a notch";
    EXPECT_FALSE(isPath({-3.95f, 4.95f})) << "at the outer corner";
    EXPECT_TRUE(isPath({2.5f, 6.5f})) << "a cell on its own";
    EXPECT_FALSE(isPath({-0.5f, 4.5f})) << "beyond the notch";
    EXPECT_EQ(map.Tile({-4, 4}).Name(), "snow_1");
    EXPECT_EQ(map.Tile({-1, 3}).Name(), "dry_grass_1");
    for (int x = -4; x < 4; ++x)
        for (int y = -4; y < 5; ++y) map.SetTile({x, y}, map.TileFor("g", {x, y}));
    Frame();
    EXPECT_FALSE(isPath({-0.5f, 1.5f})) << "once the path has gone";
}

TEST_F(WorldTest, TilesFillTheScreenButNotItsBorders) {
    Make(R"({ "Camera": { "orthographicSize": 10 } })");
    const char* areas = R"("tiles": { "a": ["Tilemaps/board_1"] },
        "areas": [{ "From": [-30, 30], "Size": [60, 60], "Rows": ["a"] }])";
    SceneObject& map = Make(std::string(R"({ "scale": 1, "TileMap": { )") + areas + " } }");
    auto expectFilled = [&](const char* how) {
        Frame();
        for (auto [x, y] : {std::pair{121, 1}, {478, 1}, {121, 778}, {478, 778}, {300, 390}}) {
            EXPECT_NE(Pixel(x, y), "000000") << how << ", at " << x << ", " << y;
        }
        EXPECT_EQ(Pixel(118, 390), "000000") << how;
        EXPECT_EQ(Pixel(481, 390), "000000") << how;
    };
    expectFilled("upright");
    map.SetLocalRotation(30);
    map.SetLocalScale(0.8f);
    map.SetPosition({2.3f, -1.2f});
    expectFilled("turned, smaller and moved");
    map.SetActive(false);
    Make(std::string(R"({ "TileMap": { "lies": "OnGround", )") + areas + " } }");
    App::World().Root().Child(0).Destroy();
    Make(R"({ "position": [0.3, 0, 60], "Camera": { "orthographicSize": 10, "direction": "Park" } })");
    expectFilled("on the ground");
}

TEST_F(WorldTest, FingersFindWhatLiesOnTop) {
    auto& board = MakeA<Camera>(R"({ "position": [0, 0, -10], "Camera": { "orthographicSize": 11.7 } })");
    auto& park =
        MakeA<Camera>(R"({ "Camera": { "orthographicSize": 11.7, "direction": "Park", "layers": [0] } })");
    // One unit is 100 on the screen, whose middle is at 540, 1170.
    Make(R"({ "children": [
        { "name": "box", "layer": 1, "position": [1, 0], "TouchShape": {},
          "children": [{ "SpriteRenderer": { "sortingOrder": 3 } }] },
        { "name": "later box", "layer": 1, "position": [1, 0], "rotation": 90, "TouchShape": { "size": [0.5, 2] },
          "children": [{ "SpriteRenderer": { "sortingOrder": 3 } }, { "SpriteRenderer": { "sortingOrder": -9 } }] },
        { "name": "lower", "layer": 2, "position": [1, 0, -5], "scale": 2, "TouchShape": { "radius": 1 },
          "SpriteRenderer": { "sortingOrder": 1 } },
        { "name": "corner", "layer": 2, "position": [-4, 0],
          "TouchShape": { "center": [0, 1], "points": [[0, 0], [2, 0], [2, 2], [1, 1]] } },
        { "position": [-4, -4], "children": [
            { "name": "door", "layer": 3, "TouchShape": {} }, { "SpriteRenderer": { "sortingOrder": 2 } }] },
        { "name": "mat", "layer": 3, "position": [-4, -4], "TouchShape": {},
          "SpriteRenderer": { "sortingOrder": 1 } },
        { "name": "near", "position": [1, 0, 1], "SpriteRenderer": {}, "TouchShape": { "center": [0, 1], "size": [2, 2] } },
        { "name": "far", "position": [0, 0, 0], "SpriteRenderer": {}, "TouchShape": { "center": [0, 1], "size": [2, 2] } }
    ] })");
    struct Case {
        const char* what;
        const Camera& camera;
        Vector2 at;
        std::vector<int> layers;
        std::string found;
    };
    const Case cases[] = {
        {"later ones first, then lower ones", board, {640, 1170}, {1, 2}, "later box, box, lower, "},
        {"beside the turned one", board, {640, 1210}, {1, 2}, "box, lower, "},
        {"only on the layer", board, {640, 1170}, {2}, "lower, "},
        {"a circle has no corners", board, {640 + 150, 1170 + 150}, {2}, ""},
        {"inside the corners", board, {140 + 180, 1270 + 100}, {1, 2}, "corner, "},
        {"in their dent", board, {140 + 80, 1270 + 100}, {1, 2}, ""},
        {"a part without a picture lies as high as those beside it", board, {140, 770}, {3}, "door, mat, "},
        {"nearer ones first in the park", park, {540, 1190}, {}, "near, far, "},
        {"above the nearer one", park, {540, 1340}, {}, "far, "},
    };
    for (auto& [what, camera, at, layers, expected] : cases) {
        std::string found;
        for (SceneObject* object : App::Picking().All(at, camera, layers)) found += object->Name() + ", ";
        EXPECT_EQ(found, expected) << what;
        SceneObject* top = App::Picking().Top(at, camera, layers);
        EXPECT_EQ(top ? top->Name() : "", expected.substr(0, expected.find(','))) << what;
    }
}

TEST_F(WorldTest, BurstsFlyFadeAndEnd) {
    Make(R"({ "position": [0, 0, -10], "Camera": { "orthographicSize": 11.7 } })");
    // One unit is 33 pixels. Thrown to the right and up, it comes down again after a second.
    auto& burst = MakeA<Burst>(R"({ "Burst": { "sprites": ["Tilemaps/snow_1"], "count": 1, "life": [1.5, 1.5],
        "spread": 0, "direction": 45, "speed": [2.8284, 2.8284], "gravity": 4, "size": [1, 1],
        "sizes": [1, 1, 0], "colors": ["#FF0000", "#FF0000", "#0000FF"] } })");
    Frame(0);
    EXPECT_EQ(Pixel(300, 390).substr(2), "0000") << "it shows at once";
    Allocations allocations;
    for (int i = 0; i < 9; ++i) Application.Frame(0.1f, DateTime(2026, 1, 1), false);
    EXPECT_EQ(allocations.Count(), 0);
    Frame();
    EXPECT_EQ(Pixel(300, 390), "000000");
    EXPECT_NE(Pixel(366, 390), "000000");
    EXPECT_NE(Pixel(366, 390).substr(4), "00") << "it has turned bluish";
    EXPECT_TRUE(burst.IsPlaying());
    for (int i = 0; i < 6; ++i) Frame();
    EXPECT_FALSE(burst.IsPlaying());
    burst.Play();
    Frame(0);
    EXPECT_NE(Pixel(300, 390), "000000");

    auto& loop =
        MakeA<Burst>(R"({ "Burst": { "sprites": ["Tilemaps/snow_1"], "playAtOnce": false, "loop": true,
        "rate": 100, "count": 3, "duration": 0.3, "life": [0.1, 0.2], "spin": [-90, 90] } })");
    EXPECT_FALSE(loop.IsPlaying());
    loop.Play();
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_TRUE(loop.IsPlaying());
    loop.Stop();
    EXPECT_TRUE(loop.IsPlaying()) << "what flies flies on";
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_FALSE(loop.IsPlaying());

    auto& trail = MakeA<Burst>(R"({ "Burst": { "sprites": ["Tilemaps/snow_1"], "trail": true, "rate": 10,
        "speed": [0, 0], "size": [1, 1] } })");
    Frame();
    trail.Stop();
    trail.Object().SetPosition({2, 0});
    Frame();
    EXPECT_NE(Pixel(300, 390), "000000") << "it stays behind";
    EXPECT_EQ(Pixel(366, 390), "000000");
}

TEST_F(WorldTest, ABlurLeavesItsOwnAndHigherCanvasesSharp) {
    Make(R"({ "position": [0, 0, -10], "Camera": { "orthographicSize": 11.7 } })");
    Make(R"({ "position": [0, 0, -10], "Camera": { "orthographicSize": 11.7, "shows": "Interface" } })");
    // Two white squares of 33 pixels with black around them, one in the world and one on a canvas.
    Make(R"({ "SpriteRenderer": { "sprite": "UI/White", "size": [1, 1] } })");
    Make(R"({ "Canvas": { "sortingOrder": 5 }, "children": [
        { "position": [0, 500], "SpriteRenderer": { "sprite": "UI/White", "size": [100, 100] } } ] })");
    auto edges = [&] {
        Frame();
        EXPECT_EQ(Pixel(300, 223), "FFFFFF");
        return Pixel(300, 390 + 20) + " " + Pixel(300, 223 + 20);
    };
    EXPECT_EQ(edges(), "000000 000000");
    auto& blur = MakeA<ScreenBlur>(R"({ "ScreenBlur": {} })");
    EXPECT_NE(edges().substr(0, 6), "000000");
    EXPECT_EQ(edges().substr(7), "000000");
    blur.SetWeight(0);
    EXPECT_EQ(edges(), "000000 000000");
    blur.SetWeight(0.9f);
    EXPECT_NE(edges().substr(0, 6), "000000");
    blur.SetActive(false);
    EXPECT_EQ(edges(), "000000 000000");

    SceneObject& popup = Make(R"({ "Canvas": { "sortingOrder": 6 }, "children": [{ "ScreenBlur": {} }] })");
    Frame();
    EXPECT_NE(Pixel(300, 223 + 20), "000000") << "one on a canvas blurs those below";
    popup.SetActive(false);
    EXPECT_EQ(edges(), "000000 000000");
}

/// As when a window closes together with the popup over it, and the next popup follows at once.
TEST_F(WorldTest, ABlurThatComesBackHasWhatLiesBehindItNow) {
    Make(R"({ "Camera": { "orthographicSize": 10 } })");
    SceneObject& window = Make(R"({ "SpriteRenderer": { "sprite": "UI/White", "size": [40, 40] } })");
    auto& blur = MakeA<ScreenBlur>(R"({ "ScreenBlur": {} })");
    Frame();
    EXPECT_EQ(Pixel(300, 390), "FFFFFF");
    blur.SetWeight(0.1f);
    Frame();
    window.SetActive(false);
    blur.SetWeight(1);
    Frame();
    EXPECT_EQ(Pixel(300, 390), "000000");
}

TEST_F(WorldTest, TheWindowIsFilledBesideTheScreen) {
    Make(R"({ "Camera": { "orthographicSize": 10 } })");
    Make(R"({ "SpriteRenderer": { "sprite": "UI/White", "size": [40, 40] } })");
    Frame();
    EXPECT_EQ(Pixel(60, 390), "000000");
    Make(R"({ "Surround": { "sprite": "UI/White" } })");
    Make(R"({ "ScreenBlur": {} })");
    Frame();
    for (int x : {0, 119, 120, 479, 480, 599})
        EXPECT_EQ(Pixel(x, 390), "FFFFFF") << "a blur takes in no black";
}

TEST_F(WorldTest, SoundsPlayFromTheScene) {
    // Half a second long, written on the spot.
    auto& source = MakeA<AudioSource>(R"({ "AudioSource": { "group": "Effects", "playAtOnce": true,
        "clip": { "Layers": [{ "Notes": ["A4"], "Sustain": 1, "Release": 0.01 }] } } })");
    auto pass = [&](float seconds) {
        for (; seconds > 0.01f; seconds -= 0.1f) Frame();
    };
    EXPECT_TRUE(source.IsPlaying());
    pass(0.7f);
    EXPECT_FALSE(source.IsPlaying());

    source.SetLoop(true);
    source.Play();
    pass(2);
    EXPECT_TRUE(source.IsPlaying());
    source.SetLoop(false);
    pass(0.7f);
    EXPECT_FALSE(source.IsPlaying()) << "it plays to the end, once no longer in a loop";

    source.SetLoop(true);
    source.Play();
    source.SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(WorldTest, SoundsFadeWithTheWayFromTheMiddleOfTheScreen) {
    Make(R"({ "position": [100, 0, 100], "Camera": { "direction": "Park" } })");
    const Vector3 right = Normalized({-1, 0, 1}), up = Normalized({-1, 2, -1});
    struct Case {
        const char *name, *fade;
        Vector3 way;        // from what the camera looks at
        float left, right;  // what is heard there
    };
    const Case cases[] = {
        {"in the middle", R"("SpatialBlend": 1)", {}, 1, 1},
        {"equally near everywhere", "", right * 40, 1, 1},
        {"not far enough to fade", R"("SpatialBlend": 1, "MinDistance": 4)", up * 3, 1, 1},
        {"twice as far", R"("SpatialBlend": 1, "MinDistance": 4)", up * 8, 0.5f, 0.5f},
        {"from the right", R"("SpatialBlend": 1, "MinDistance": 4)", right * 12, 1 / 12.0f, 1 / 3.0f},
        {"from the left", R"("SpatialBlend": 1, "MinDistance": 4)", right * -12, 1 / 3.0f, 1 / 12.0f},
        {"from both sides alike", R"("SpatialBlend": 1, "MinDistance": 4, "Spread": 180)", right * 8, 0.5f,
         0.5f},
        {"half as much", R"("SpatialBlend": 0.5, "MinDistance": 4)", up * 8, 0.75f, 0.75f},
        {"no quieter from there on", R"("SpatialBlend": 1, "MaxDistance": 5)", up * 400, 0.2f, 0.2f},
        {"evenly", R"("SpatialBlend": 1, "VolumeRolloff": "Linear", "MaxDistance": 5)", up * 4, 0.25f, 0.25f},
        {"out of earshot", R"("SpatialBlend": 1, "VolumeRolloff": "Linear", "MaxDistance": 5)", up * 6, 0, 0},
    };
    constexpr int Moment = Sound::Rate / 10, Loudness = 8192;
    Sound level;
    level.Samples.assign(2 * Moment, Loudness);
    const Shared<const AudioClip> clip = MakeShared<AudioClip>("Level", std::move(level));
    for (auto& [name, fade, way, left, right] : cases) {
        auto& source = MakeA<AudioSource>(R"({ "AudioSource": { "loop": true, "fade": { )" +
                                          std::string(fade) + " } } }");
        source.SetClip(clip);
        source.Play();
        source.Object().SetPosition(Vector3(100, 0, 100) + way);
        Frame();
        std::vector<float> stereo(2 * Moment);
        App::Mixer().Mix(stereo.data(), Moment);
        EXPECT_NEAR(stereo[2 * Moment - 2] * 32768 / Loudness, left, 0.01f) << name;
        EXPECT_NEAR(stereo[2 * Moment - 1] * 32768 / Loudness, right, 0.01f) << name;
        source.Stop();
        App::Mixer().Mix(stereo.data(), Moment);
    }
}

TEST_F(WorldTest, SoundsAreHigherWhileTheyComeNearer) {
    Make(R"({ "Camera": {} })");
    constexpr int Moment = Sound::Rate / 100;
    Sound slope;  // how steep it is heard tells how fast it plays
    for (std::int16_t i = 0; i < 32767; ++i) slope.Samples.insert(slope.Samples.end(), 2, i);
    const Shared<const AudioClip> clip = MakeShared<AudioClip>("Slope", std::move(slope));
    struct Case {
        const char *name, *fade;
        float speed, pitch;  // away from the middle of the screen, in units a second
    };
    const Case cases[] = {{"stays", "", 0, 1},
                          {"leaves", "", 34.3f, 0.9f},
                          {"comes", "", -34.3f, 1.1f},
                          {"comes, twice as high", R"(, "DopplerLevel": 2)", -34.3f, 1.2f},
                          {"comes at one pitch", R"(, "DopplerLevel": 0)", -34.3f, 1},
                          {"jumps", "", -1000, 1}};
    for (auto& [name, fade, speed, pitch] : cases) {
        auto& source = MakeA<AudioSource>(
            R"({ "position": [0, 200], "AudioSource": { "fade": { "SpatialBlend": 1, "MinDistance": 1000)" +
            std::string(fade) + " } } }");
        source.SetClip(clip);
        source.Play();
        source.Object().SetPosition({0, 200 + speed / 10});
        Frame();
        std::vector<float> stereo(2 * Moment);
        App::Mixer().Mix(stereo.data(), Moment);
        EXPECT_NEAR((stereo[2 * Moment - 2] - stereo[Moment]) * 32768 / (Moment / 2 - 1), pitch, 0.01f)
            << name;
        source.Stop();
        App::Mixer().Mix(stereo.data(), Moment);
    }
}

TEST_F(WorldTest, TheContentCheckFindsWhatCannotWork) {
    struct Case {
        const char *node, *problem;
    };
    const Case cases[] = {
        {R"({ "AudioSource": { "clip": { "Layers": [{ "Notes": ["H4"] }] } } })",
         "AudioSource.clip: Layers[0]: \"H4\" is no note"},
        {R"({ "TileMap": { "areas": [{ "Rows": [" g"] }] } })",
         "TileMap: there is no tile for the letter 'g'"},
        {R"({ "TileMap": { "areas": [{ "Rows": [" "], "Size": [2147483647, 60] }] } })",
         "TileMap: an area is too large"},
    };
    auto before = Log::SetSink([](Log::Level, std::string_view) {});
    for (auto& [node, problem] : cases) {
        Problems problems = Write(node).CheckAll();
        ASSERT_EQ(problems.size(), 1u) << problem;
        EXPECT_EQ(problems[0].substr(0, 17 + std::strlen(problem)),
                  std::string("made.json: Made: ") + problem);
    }
    Log::SetSink(before);
}

}  // namespace
