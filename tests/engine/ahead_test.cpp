#include "engine/draw/Camera.h"
#include "engine/draw/ScreenFit.h"
#include "engine/draw/Stage.h"
#include "engine/input/Picking.h"
#include "engine/ui/Interface.h"
#include "support/WorldTest.h"

using namespace engine;

namespace {

/// A way that bends and comes over a hill, seen from a little to the side.
constexpr Perspective OverTheHill{.Turn = 17, .Horizon = {585, 1842}, .Bend = 2, .Sink = 1.2f, .Fall = 0.3f};

TEST(PerspectiveTest, FingersPointAtWhatIsSeenThere) {
    for (const Perspective& eye : {Perspective(), OverTheHill}) {
        for (float z : {-7.0f, -1.0f, 0.0f, 5.0f, 40.0f, 80.0f}) {
            for (float x : {-6.0f, 0.0f, 6.0f}) {
                const Vector3 ground{x, 0, z}, above{x, 3, z};
                const Vector3 found = eye.GroundUnder(eye.OnScreen(eye.FromEye(ground)));
                EXPECT_LT((found - ground).Length(), 0.01f) << x << ", " << z;
                const Vector3 beside = eye.PointAhead(eye.OnScreen(eye.FromEye(above)), z);
                EXPECT_LT((beside - above).Length(), 0.01f) << x << ", " << z;
            }
        }
    }
    const float hill = OverTheHill.Hill();
    EXPECT_NEAR(OverTheHill.GroundUnder({585, 2300}).z, hill, 0.1f)
        << "a finger in the sky points at the hill";
}

/// A green way ahead, and red things on it.
struct AheadTest : WorldTest {
    SceneObject& Way = Make(R"({ "children": [
        { "name": "eye", "Camera": { "direction": "Ahead", "perspective": {
            "Turn": 17, "Horizon": [585, 1842], "Bend": 2, "Sink": 1.2, "Fall": 0.3 } } },
        { "name": "ground", "WayGround": { "sortingOrder": -2, "camera": "eye", "grass": "#00FF00",
            "darkGrass": "#00E000", "way": "#00FF00", "darkWay": "#00E000", "edge": "#00C000", "haze": "#00FF00" } } ] })");
    Camera& Eye = Way.Find("eye")->Need<Camera>();

    SceneObject& Put(Vector3 place) {
        SceneObject& thing = Make(R"({
            "SpriteRenderer": { "sprite": "UI/White", "size": [3, 3], "pivot": [0.5, 0], "color": "#FF0000" },
            "TouchShape": { "center": [0, 1.5], "size": [3, 3] } })");
        thing.SetPosition(place);
        return thing;
    }
    /// Whether a thing is seen at that point of the world.
    bool IsRed(Vector3 point) {
        const Vector2 pixel = ScreenFit({600, 780}).ToPixels(Eye.WorldToScreen(point).xy());
        return Pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y)) == "FF0000";
    }
    /// The pictures of the things, in the order of drawing.
    static std::vector<Quad> Things() {
        std::vector<Quad> things;
        for (const Quad& quad : App::Stage().Quads()) {
            if (quad.Corners < 0) things.push_back(quad);
        }
        return things;
    }
};

TEST_F(AheadTest, FartherThingsAreSmallerHigherAndBehind) {
    for (float z : {60.0f, 0.0f, 30.0f, 10.0f}) {
        SceneObject& thing = Put({0, 0, z});
        const Vector2 middle = Eye.WorldToScreen({0, 1.5f, z}).xy();
        EXPECT_EQ(App::Picking().Top(middle, Eye), &thing) << z;
    }
    Frame();
    const auto things = Things();
    ASSERT_EQ(things.size(), 4u);
    for (std::size_t i = 1; i < things.size(); ++i) {
        EXPECT_GT(things[i].Width, things[i - 1].Width * 1.2f);
        EXPECT_GT(things[i].Y, things[i - 1].Y) << "pixels count from the top";
    }
}

TEST_F(AheadTest, NothingShowsBehindTheEye) {
    SceneObject& thing = Put({0, 0, 20});
    Frame();
    EXPECT_EQ(Things().size(), 1u);
    for (float z : {-13.9f, -15.0f, -100.0f}) {
        thing.SetPosition({0, 0, z});
        Frame();
        EXPECT_TRUE(Things().empty()) << z;
        EXPECT_FALSE(App::Stage().PlaceOnScreen(thing)) << z;
        const Vector2 place = Eye.WorldToScreen(thing.Position()).xy();
        EXPECT_LT(place.y, -1000) << "a marker over it is out of sight, " << z;
        EXPECT_FALSE(App::Picking().Top(place, Eye)) << z;
    }
}

TEST_F(AheadTest, ThingsRiseOverTheHill) {
    const float hill = Eye.Perspective().Hill();
    SceneObject& thing = Put({0, 0, hill - 1});
    struct Case {
        float Beyond;
        bool Foot, Head;
    };
    for (auto& [beyond, foot, head] : {Case{-1, true, true}, {4, false, true}, {15, false, false}}) {
        thing.SetPosition({0, 0, hill + beyond});
        Frame();
        EXPECT_EQ(IsRed(thing.Position() + Vector3(0, 0.3f)), foot) << beyond;
        EXPECT_EQ(IsRed(thing.Position() + Vector3(0, 2.7f)), head) << beyond;
    }
    EXPECT_FALSE(App::Picking().Top(Eye.WorldToScreen(thing.Position()).xy(), Eye));
}

TEST_F(AheadTest, InterfaceInTheWorldIsAsLargeAsItsPlaceIsNear) {
    SceneObject& sign = Make(R"({ "scale": 0.02, "Canvas": { "inWorld": true }, "children": [
        { "Area": { "position": [100, 0], "size": [100, 100] }, "Image": { "sprite": "UI/White" } } ] })");
    for (float z : {2.0f, 10.0f, 60.0f}) {
        sign.SetPosition({0, 2, z});
        Frame();
        ASSERT_EQ(Things().size(), 1u) << z;
        const float unit = 1 / Eye.UnitsPerScreenUnit(sign.Position());
        EXPECT_NEAR(Things()[0].Width, 2 * unit / 3, 1.5f) << "a unit of the screen is a third of a pixel";
        const Vector2 place = Eye.WorldToScreen(sign.Position()).xy();
        EXPECT_EQ(App::Interface().HitsAt(place + Vector2{2.9f * unit, 0}).size(), 1u) << z;
        EXPECT_TRUE(App::Interface().HitsAt(place + Vector2{3.1f * unit, 0}).empty()) << z;
    }
    sign.SetPosition({0, 2, -20});
    Frame();
    EXPECT_TRUE(Things().empty());
    EXPECT_TRUE(App::Interface().HitsAt({540, 1170}).empty());
}

TEST_F(AheadTest, GroundHasNoGapsFromUnderTheEyeToTheHill) {
    auto expectGreen = [&](int x, int y) {
        EXPECT_GT(App::Painter().PixelAt(x, y).g, 0.7f) << x << ", " << y;
    };
    for (float place : {0.0f, 0.7f, 1.9f, 33.3f}) {
        Eye.Object().SetPosition({0, 0, place});
        Frame();
        for (int y = 300; y < 780; y += 37) {
            for (int x = 121; x < 479; ++x) expectGreen(x, y);
        }
        for (int x = 121; x < 479; x += 37) {
            for (int y = 300; y < 780; ++y) expectGreen(x, y);
        }
    }
}

TEST_F(AheadTest, ANewPictureIsMadeWhenTheGroundMoves) {
    Frame();
    auto drawnAt = [&](float z) {
        Eye.Object().SetPosition({0, 0, z});
        return App::Stage().DrawChanges();
    };
    EXPECT_TRUE(drawnAt(1));
    EXPECT_FALSE(drawnAt(9)) << "the tiles look the same again";
    Perspective bent = Eye.Perspective();
    bent.Bend = -1;
    Eye.SetPerspective(bent);
    EXPECT_TRUE(App::Stage().DrawChanges());
}

TEST_F(AheadTest, WhatComesNearerGrowsWithoutAJerk) {
    Put({1, 0, 60});
    Frame();
    Quad before = Things().at(0);
    for (float way = 0; way < 55; way += 0.1f) {
        Eye.Object().SetPosition({0, 0, way});
        Frame();
        const Quad now = Things().at(0);
        const float growth = now.Width - before.Width,
                    down = now.Y + now.Height / 2 - before.Y - before.Height / 2;
        EXPECT_GE(growth, 0) << way;
        EXPECT_LE(growth, 1 + now.Width * 0.03f) << way;
        EXPECT_GE(down, 0) << way;
        EXPECT_LE(down, 1 + now.Width * 0.03f) << way;
        before = now;
    }
}

}  // namespace
