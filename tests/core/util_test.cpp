#include <gtest/gtest.h>

#include <map>

#include "core/util/BrisvaneExtensions.h"
#include "core/util/ScrollToObject.h"
#include "core/util/TimeSpanFormatter.h"
#include "engine/scene/Area.h"
#include "engine/ui/ScrollView.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

TimeSpan Time(int days, int hours, int minutes, int seconds) {
    return TimeSpan((((days * 24ll + hours) * 60 + minutes) * 60 + seconds) * TimeSpan::TicksPerSecond);
}

struct TimerFormat : StartedGame {};  // which has the texts

TEST_F(TimerFormat, ShowsTheHighestPartsThatCount) {
    struct {
        TimeSpan Left;
        int Parts;
        const char* Text;
    } cases[] = {
        {Time(2, 3, 4, 5), 2, "2d3h"},   {Time(2, 3, 4, 5), 3, "2d3h4m"},
        {Time(2, 3, 4, 5), 0, ""},       {Time(1, 0, 5, 3), 2, "1d5m"},
        {Time(0, 0, 0, 9), 2, "9s"},     {Time(0, 0, 59, 0), 2, "59m"},
        {Time(400, 0, 0, 0), 1, "400d"}, {TimeSpan(), 2, ""},
        {Time(0, -1, 0, 0), 2, ""},
    };
    for (auto& [left, parts, text] : cases) EXPECT_EQ(ConvertTimeToXHighestExisting(left, parts), text);
}

TEST_F(TimerFormat, KeepsZerosAfterTheFirstPartThatCounts) {
    struct {
        TimeSpan Left;
        int Parts;
        const char *Text, *WithoutZero;
    } cases[] = {
        {Time(1, 0, 5, 3), 3, "1d0h5m", "1d5m3s"},
        {Time(0, 0, 5, 3), 2, "5m3s", "5m3s"},
        {Time(0, 2, 0, 0), 9, "2h0m0s", "2h"},
        {Time(1, 0, 0, 0), 0, "", ""},
        {TimeSpan(), 3, "", ""},
        {Time(0, 0, 0, -5), 3, "", ""},
    };
    for (auto& [left, parts, text, withoutZero] : cases) {
        EXPECT_EQ(GetTimeString(left, parts), text);
        EXPECT_EQ(GetTimeStringWithoutZero(left, parts), withoutZero);
    }
}

TEST_F(TimerFormat, ShowsThePartsOfAFormat) {
    EXPECT_EQ(ConvertTimeToStandardFormat(Time(0, 0, 5, 0), "HMS"), "0h5m0s");
    EXPECT_EQ(ConvertTimeToStandardFormat(Time(0, 0, 5, 0), "sd"), "0d0s");
    EXPECT_EQ(ConvertTimeToZerolessFormat(Time(0, 0, 5, 0), "dhms"), "5m");
    EXPECT_EQ(ConvertTimeToZerolessFormat(Time(1, 2, 5, 0), "d:M"), "1d5m");
}

TEST(Extensions, ChanceIsEven) {
    Game game("Board");
    constexpr int Tries = 6000;
    std::map<std::vector<int>, int> orders;
    std::map<int, int> picks;
    for (int i = 0; i < Tries; ++i) {
        std::vector<int> list{1, 2, 3};
        Shuffle(list);
        ++orders[list];
        const std::vector<int> sorted{1, 2, 3};
        ++picks[GetRandom(sorted)];
    }
    EXPECT_EQ(orders.size(), 6u);
    for (auto& [order, count] : orders) EXPECT_NEAR(count, Tries / 6, 150);
    EXPECT_EQ(picks.size(), 3u);
    for (auto& [pick, count] : picks) EXPECT_NEAR(count, Tries / 3, 200);

    EXPECT_EQ(GetRandomAmount(std::vector{1, 2, 3}, 2).size(), 2u);
    EXPECT_EQ(GetRandomAmount(std::vector{1, 2, 3}, 9).size(), 3u);
    std::vector<int> none;
    EXPECT_THROW(GetRandom(none), std::out_of_range);
}

TEST(Extensions, KeepTheFirstOfEachKey) {
    auto itself = [](int number) { return number; };
    EXPECT_EQ(RemoveDuplicates(std::vector{3, 1, 3, 2}, itself), (std::vector{3, 1, 2}));
}

TEST(Extensions, ReckonWithVectors) {
    EXPECT_EQ(NearestPointOnLine({0, 5, 0}, {7, 3, 1}, {2, 0, 0}), Vector3(2, 3, 0));
    EXPECT_EQ(NearestPointOnAxis({0, 0, 0}, {7, 3, 1}), Vector3()) << "no direction";
    EXPECT_EQ(ChangeDirection({3, 4, 0}, {0, 0, -2}), Vector3(0, 0, -5));
    EXPECT_EQ(NormalizeVelocity({0, 2, 0}, 7), Vector3(0, 7, 0));
    EXPECT_EQ(NormalizeVelocity({}, 7), Vector3()) << "who stands still has no direction to go in";
}

TEST(Extensions, ScrollToAnObject) {
    Game game("Widgets");
    ScrollView& list = game.Get<ScrollView>("list");
    const Area& window = *list.Object().Area();
    auto scrollTo = [&](const char* entry) {
        SetScrollRectToObjectNormalizedPosition(list, window, *game.Find(entry).Area());
    };
    scrollTo("entry5");
    EXPECT_NEAR(game.PlaceOf("entry5").y, game.PlaceOf("list").y, 0.1);
    Vector2 there = list.NormalizedPosition();
    scrollTo("entry5");
    EXPECT_NEAR(list.NormalizedPosition().y, there.y, 0.001);
    scrollTo("entry1");
    EXPECT_EQ(list.NormalizedPosition(), (Vector2{there.x, 1})) << "as near as the end allows";

    for (int i = 3; i <= 8; ++i) game.Find("entry" + std::to_string(i)).SetActive(false);
    scrollTo("entry2");
    EXPECT_EQ(list.NormalizedPosition().y, 1) << "all of it fits: nothing moves";
}

}  // namespace
