#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/ui/Text.h"
#include "runner/run/CollectibleScript.h"
#include "runner/run/FogScript.h"
#include "runner/run/PlayerController.h"
#include "runner/run/TrackGenerator.h"
#include "runner/RunTest.h"

using namespace game;

namespace {

std::vector<const CollectibleScript*> FindsOn(const AlpacaRunHelper& run) {
    std::vector<const CollectibleScript*> finds;
    for (auto& section : run.Track().CurrentSections()) {
        for (auto& box : section->Boxes()) {
            if (box && box->Is() == TriggerBox::Kind::CollectibleItem)
                finds.push_back(static_cast<const CollectibleScript*>(box.Get()));
        }
    }
    return finds;
}

TEST_F(RunTest, OnlyWhatBelongsThereLiesOnTheWay) {
    Start.Level = 6;
    for (std::int32_t first : {0, 60, 130, 200, 300}) {
        for (std::int32_t way = 1; way <= 8; ++way) {
            SCOPED_TRACE("way " + std::to_string(way) + " from metre " + std::to_string(first));
            Start.FirstMetre = first;
            auto& run = Begin(way);
            float metre = static_cast<float>(first);
            std::vector<std::string> surprises;
            for (auto& section : run.Track().CurrentSections()) {
                const auto data = App::Content().Get<TrackSectionData>(section->Name());
                EXPECT_TRUE(data->MayBeginAt(metre)) << section->Name() << " at " << metre;
                if (data->SpawnOnlyOnce) {
                    EXPECT_FALSE(Contains(surprises, section->Name())) << section->Name();
                    surprises.push_back(section->Name());
                }
                metre += data->Length() / 4;
            }
            EXPECT_EQ(run.Track().CurrentTrackLength(), metre);
            EXPECT_FALSE(FindsOn(run).empty());
            for (auto* find : FindsOn(run)) {
                const auto& item = *find->ItemData();
                const Vector2 place = find->PlaceAt(0);
                EXPECT_TRUE(!item.FavouriteOf || item.FavouriteOf->Identifier() == "Lulu")
                    << item.Identifier();
                EXPECT_LE(std::abs(place.x), 3.2f);
                // The way ahead counts twice.
                const float ahead = place.y / 4;
                EXPECT_LE(item.MinDistance, first + 2 * ahead + 1) << item.Identifier();
                EXPECT_GE(item.GetMaxDistance(), first + ahead - 10) << item.Identifier();
                for (auto* other : FindsOn(run)) {
                    if (other != find) EXPECT_GE((other->PlaceAt(0) - place).Length(), 2);
                }
            }
        }
    }
}

/// The snow ends half way, and for some metres trees of both stand there.
TEST_F(RunTest, ARunLeadsFromOneLandscapeIntoTheNext) {
    Start.Tracks = {TrackType::Winter, TrackType::Starter};
    const struct {
        std::int32_t FirstMetre;
        bool HasFirs, HasBlossoms;
    } cases[] = {{0, true, false}, {50, true, true}, {80, false, true}};
    for (auto& [firstMetre, hasFirs, hasBlossoms] : cases) {
        SCOPED_TRACE(firstMetre);
        Start.FirstMetre = firstMetre;  // of 130
        auto& run = Begin(1);
        const auto stands = [&](const char* tree) {
            return std::ranges::any_of(run.Track().CurrentSections(),
                                       [&](auto& section) { return section->Object().Find(tree); });
        };
        EXPECT_EQ(stands("RunFir"), hasFirs);
        EXPECT_EQ(stands("RunBlossomTree"), hasBlossoms);
        EXPECT_EQ(Phone.TryFind("RunFlakes") != nullptr, run.Track().Landscapes().At(0).Share < 0.5f);
    }
}

TEST_F(RunTest, BoostersHelp) {
    const auto violin = App::Content().Get<CollectibleItem>("Violin");
    const auto begin = [&](std::vector<BoosterItem> boosters) -> AlpacaRunHelper& {
        Start.Level = 6;
        Start.FirstMetre = std::max(200, violin->MinDistance);  // there is fog
        Start.TrackerItem = violin;
        Start.Boosters = std::move(boosters);
        auto& run = Begin(3);
        Phone.Seconds(8);
        return run;
    };
    const auto violins = [&](const AlpacaRunHelper& run) {
        return std::ranges::count_if(FindsOn(run), [&](auto* find) { return find->ItemData() == violin; });
    };
    constexpr float Far = 60;
    auto& plain = begin({});
    const std::int32_t hearts = plain.Player().PlayerHealth();
    EXPECT_LT(plain.Fog().Clear(Far, false), 0.1f);
    EXPECT_LT(plain.Fog().Clear(Far, true), 0.1f);
    EXPECT_EQ(violins(plain), 0);

    auto& helped =
        begin({BoosterItem::Firefly, BoosterItem::Health, BoosterItem::Tracker, BoosterItem::Scanner});
    EXPECT_EQ(helped.Player().PlayerHealth(), hearts + 2);
    EXPECT_EQ(helped.Fog().Clear(Far, false), 1) << "fireflies keep the way clear";
    EXPECT_LT(helped.Fog().Clear(Far, true), 0.1f);
    EXPECT_EQ(violins(helped), 1);
    EXPECT_TRUE(Phone.TryFind("AlpacaRunScannerDisplay"));
}

TEST_F(RunTest, ACollisionCostsOneHeartAndTheLastOneEndsTheRun) {
    Start.Level = 3;
    auto& run = Begin(1);
    std::vector<double> hits;
    std::int32_t hearts = run.Player().PlayerHealth();
    run.Player().PlayerHealthUpdated.Add(&run, [&](std::int32_t left) {
        EXPECT_EQ(left, --hearts);
        hits.push_back(run.Moment());
    });
    EXPECT_TRUE(Phone.Until([&] { return run.SinceEnd() > 0; }, 60)) << "nobody steers";
    EXPECT_EQ(hearts, 0);
    EXPECT_EQ(run.HowItEnded(), RunEnd::Fallen);
    for (std::size_t i = 1; i < hits.size(); ++i) EXPECT_GE(hits[i] - hits[i - 1], 0.95);
    const std::int32_t metres = run.Player().PlayerDistance(), finds = run.Player().PlayerItemCount();
    Phone.Seconds(3);
    EXPECT_EQ(run.Player().PlayerDistance(), metres);
    EXPECT_EQ(run.Player().PlayerItemCount(), finds);
}

TEST_F(RunTest, TheScreenCountsTheLastMetres) {
    Start.FirstMetre = 60;  // of 130
    auto& run = Begin(2);
    auto& countdown = Phone.Get<Text>("timerText");
    EXPECT_EQ(countdown.Content(), "3");
    EXPECT_TRUE(Phone.Until([&] { return run.IsGameRunning(); }));
    Phone.Seconds(0.9);
    EXPECT_LT(countdown.Color().a, 1) << "\"GO!\" goes softly";
    std::vector<std::string> notices;
    run.Player().PlayerDistanceUpdated.Add(&run, [&] {
        const std::string text = Phone.Find("alpacaRunHUD").Find("notificationText")->Need<Text>().Content();
        if (text.ends_with("left") && (notices.empty() || notices.back() != text)) notices.push_back(text);
    });
    PlayRun(Phone, run);
    ASSERT_EQ(run.HowItEnded(), RunEnd::Finished);
    EXPECT_EQ(notices,
              (std::vector<std::string>{"65m left", "10m left", "9m left", "8m left", "7m left", "6m left",
                                        "5m left", "4m left", "3m left", "2m left", "1m left", "0m left"}));
    EXPECT_EQ(Phone.Get<Text>("distance/number").Content(), "130/130");
    EXPECT_EQ(Phone.Get<Text>("notificationText").Content(), "Finish!");
}

}  // namespace
