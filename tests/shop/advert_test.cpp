#include "core/items/CreditItem.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "programs/SourceUses.h"
#include "support/StartedGame.h"
#include "support/WithLog.h"
#include "support/WorldTest.h"
#include "ui/adverts/AdMediationAdMob.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/adverts/IAdNetwork.h"
#include "ui/adverts/VideoButton.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace fixture {

/// Notes by which units it is asked, and has nothing.
class EmptyAdNetwork : public Component, public virtual IAdNetwork {
 public:
    Map<std::string, std::string> Asked;  // by placement
    void Load(const std::string& placement, const std::string& unit) override {
        Asked[placement] += unit + " ";
        OnLoadFailed.Raise(placement, "Nothing");
    }
    void Show(const std::string&) override {}
    BOOST_DESCRIBE_CLASS(EmptyAdNetwork, (Component), (), (), ())
};
REGISTER(EmptyAdNetwork);

}  // namespace fixture

namespace {

/// For a quarter of a minute.
struct AdUnits : WorldTest {
    Map<std::string, std::string> AskedFor(const std::string& settings) {
        auto& adapter = MakeA<AdMediationAdMob>(R"({ "fixture::EmptyAdNetwork": {}, "AdMediationAdMob": { )" +
                                                settings + " } }");
        adapter.LoadRewardedAds();
        for (int i = 0; i < 150; ++i) Frame();
        return adapter.Need<fixture::EmptyAdNetwork>().Asked;
    }
};

TEST_F(AdUnits, AreWhatTheNetworkIsAskedFor) {
    const_cast<AdMobPlacement&>(*App::Content().Get<AdMobPlacement>("ExtraEnergy")).AdUnitId = "ours/1";
    const WithLog log;
    auto asked = AskedFor(R"("adUnitId": "ours/0")");
    EXPECT_EQ(asked[AdPlacement::Default], "ours/0 ours/0 ") << "it is asked again some seconds later";
    EXPECT_EQ(asked["ExtraEnergy"], "ours/1 ours/1 ");
    const std::string failure = "failed to load: ExtraEnergy, Nothing\n";
    EXPECT_EQ(log.Logged.find(failure), log.Logged.rfind(failure)) << "the log says it once";
    asked = AskedFor(R"("debug": true, "retriesAfterFailure": false)");
    EXPECT_EQ(asked["ExtraEnergy"], "ca-app-pub-3940256099942544/5224354917 ");
    EXPECT_EQ(asked["ExtraEnergy"], asked[AdPlacement::Default]);
}

/// A popup gives 50 coins for each advert, as often as the player likes.
struct Adverts : StartedGame {
    explicit Adverts(std::string scene = "Popups") : StartedGame(std::move(scene)) {}

    static AdMediationService& Service() { return GetService<AdMediationService>(); }
    static IAdNetwork& Network() { return Service().Need<IAdNetwork>(); }
    static int Counted(const char* what) { return GetService<StatisticService>().GetStatisticAmount(what); }
    static void ClosePopups() { GetService<PopupService>().CloseAllPopup(); }

    bool CanWatch() const {
        auto* button = game.TryFind("videoButton");
        return button && button->Need<Button>().Interactable();
    }
    void OpenAndWatch() {
        game.Tap("video");
        game.Seconds(0.3);
        EXPECT_TRUE(game.Until([&] { return CanWatch(); }));
        game.Tap("videoButton");
        game.Seconds(1);
    }
    /// In as few frames as the clock allows.
    void LetPass(double seconds) {
        for (; seconds > 0; seconds -= 0.3) game.Frame(0.3);
    }
};

TEST_F(Adverts, PayOutToWhoeverWatches) {
    struct Case {
        std::string WhileItRuns;
        std::function<void()> Do;
        int Coins;
        bool StaysOpen;
    };
    auto breakOff = [&] { game.Find("StandInAdvert").Destroy(); };
    const Case cases[] = {
        {"nothing", [] {}, 50, true},
        {"it is skipped", [&] { game.Tap("StandInAdvert/closeButton"); }, 0, true},
        {"the popup is closed", ClosePopups, 50, false},
        {"the popup is closed, and the reward never comes",
         [&] {
             ClosePopups();
             breakOff();
             Network().OnClosed.Raise(AdPlacement::Default);
             game.Seconds(4.5);
             EXPECT_TRUE(game.TryFind("PopupVideoAd")) << "the reward may still come";
             EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen()) << "but the player can go on";
         },
         0, false},
        {"it can't be shown", [&] { breakOff(), Network().OnShowFailed.Raise(AdPlacement::Default, ""); }, 0,
         true},
        {"it never ends, and the popup is closed",
         [&] {
             ClosePopups();
             breakOff();
             LetPass(170);
             EXPECT_TRUE(game.TryFind("PopupVideoAd"));
             LetPass(15);
         },
         0, false},
        {"others have no luck with theirs", [] { Network().OnLoadFailed.Raise("ExtraEnergy", "Nothing"); },
         50, true},
        {"somebody else asks for one",
         [&] {
             breakOff();
             Network().OnClosed.Raise(AdPlacement::Default);
             Service().ShowRewardedAd("BurstBubble", nullptr);
             game.Seconds(3.5);
             EXPECT_TRUE(Service().IsRewardPending());
             Service().CollectReward();
         },
         0, true},
        {"the button gets another purpose",
         [&] { game.Get<VideoButton>("videoButton").SetData(AdPlacement("ExtraEnergy"), nullptr); }, 0, true},
    };
    for (auto& [whileItRuns, act, expectedCoins, staysOpen] : cases) {
        SCOPED_TRACE(whileItRuns);
        const int before = Owned("Coin");
        OpenAndWatch();
        EXPECT_TRUE(game.TryFind("StandInAdvert"));
        act();
        game.Seconds(3);
        EXPECT_FALSE(game.TryFind("StandInAdvert"));
        EXPECT_EQ(Owned("Coin") - before, expectedCoins);
        EXPECT_EQ(game.TryFind("PopupVideoAd") != nullptr, staysOpen);
        ClosePopups();
        game.Seconds(5.5);
        EXPECT_FALSE(game.TryFind("PopupVideoAd"));
    }
    const int before = Owned("Coin");
    OpenAndWatch();
    EXPECT_FALSE(game.TryFind("StandInAdvert")) << "the last one was watched, and nobody has had the reward";
    EXPECT_EQ(Owned("Coin") - before, 50);
}

TEST_F(Adverts, TicketsTakeTheirPlace) {
    CreditItem("AdCoin", 2);
    const int before = Owned("Coin");
    Network().OnLoadFailed.Raise(AdPlacement::Default, "Nothing");
    for (int left : {1, 0}) {
        OpenAndWatch();
        EXPECT_FALSE(game.TryFind("StandInAdvert"));
        EXPECT_EQ(Owned("AdCoin"), left);
        ClosePopups();
        game.Seconds(0.5);
    }
    EXPECT_EQ(Owned("Coin") - before, 100);
    EXPECT_EQ(Counted("WatchedAds"), 0);
    OpenAndWatch();
    EXPECT_TRUE(game.TryFind("StandInAdvert"));
    game.Seconds(3);
    EXPECT_EQ(Counted("WatchedAds"), 1);
}

TEST_F(Adverts, AnotherVideoStandsInWhereTheNetworkHasNone) {
    game.Seconds(2);
    const WithLog log;
    auto state = [](const char* placement) { return Service().CheckRewardedAdReady(placement); };
    using enum AdPlacementStatus;
    EXPECT_EQ(state("BurstBubble"), Ready);
    EXPECT_EQ(state("Unknown"), Failed);
    Network().OnLoadFailed.Raise("BurstBubble", "Nothing");
    EXPECT_EQ(state("BurstBubble"), Ready) << "thanks to the default one";
    Service().ShowRewardedAd("BurstBubble", nullptr);
    EXPECT_EQ(state(AdPlacement::Default), Ready);
    game.Tap("StandInAdvert/closeButton");
    EXPECT_EQ(state(AdPlacement::Default), Loading);
    EXPECT_EQ(state("BurstBubble"), Failed);
    EXPECT_THROW(Service().ShowRewardedAd("BurstBubble", nullptr), std::logic_error);
    game.Seconds(12);
    Network().OnLoadFailed.Raise(AdPlacement::Default, "Nothing");
    EXPECT_EQ(state("BurstBubble"), Ready) << "it was asked for again";
    EXPECT_EQ(log.Logged,
              "[AdMediationAdMob] failed to load: BurstBubble, Nothing\n"
              "[AdMediationAdMob] the default video stands in for BurstBubble\n"
              "[AdMediationAdMob] shown: DefaultRewardedVideo\n"
              "[AdMediationAdMob] asked for: DefaultRewardedVideo\n"
              "[AdMediationAdMob] loaded: DefaultRewardedVideo\n"
              "[AdMediationAdMob] loaded: BurstBubble\n"
              "[AdMediationAdMob] failed to load: DefaultRewardedVideo, Nothing\n");
}

TEST_F(Adverts, AreOnlyForWhatTheNetworkKnows) {
    std::string found;
    for (auto& use : FindPlacementUses("Show(AdPlacement(\"BurstBubble\"));\n"
                                       "AdPlacement(name), AdPlacement( \"Mistyped\" )"))
        found += std::to_string(use.Line) + " " + use.Placement + "; ";
    EXPECT_EQ(found, "1 BurstBubble; 2 Mistyped; ");
    for (std::string known : {"BurstBubble", AdPlacement::Default, ""}) AdPlacement(known).CheckContent();
    EXPECT_THROW(AdPlacement(std::string("Mistyped")).CheckContent(), std::runtime_error);
}

/// The network is late, has often nothing, and rewards when it likes; the player leaves the game in between.
struct Evening : Adverts {
    Random Chance;
    int Earned = 0;

    Evening() : Adverts("Adverts") {
        Chance.Seed(7);
        App::Random().Seed(7);
        Network().OnRewarded.Add(&Service(), [this] { ++Earned; });
        Service().OnAdCoinUsed.Add(&Service(), [this] { ++Earned; });
    }

    int Paid() const { return (Owned("Coin") - 250) / 50 + Counted("EnergyRechargedVideo"); }
    void OpenSomething() {
        const char* what = Chance.Between(0, 3) ? "coins" : "energy";
        if (game.TryFind("videoButton")) return;
        game.Tap(game.PlaceOf(what));  // a message may lie over it
        game.Seconds(0.6);
    }
    void Act() {
        switch (Chance.Between(0, 8)) {
            case 0:
                return ClosePopups();
            case 1:
                game.Minimise();
                game.Frames(Chance.Between(0, 3));
                return game.Restore();
            case 2:
                if (game.TryFind("StandInAdvert")) game.Tap("StandInAdvert/closeButton");
                return;
            case 3:
            case 4:
                return OpenSomething();
            default:
                if (CanWatch() && !game.TryFind("StandInAdvert")) game.Tap("videoButton");
        }
    }
};

TEST_F(Evening, PaysEachAdvertOnceAndNoButtonLoadsForEver) {
    double sinceOneCouldWatch = 0;
    for (int i = 0; i < 1500; ++i) {
        Act();
        const double pause = Chance.Between(0.f, 2.f);
        LetPass(pause);
        const bool waits = game.TryFind("videoButton") && !CanWatch() && !game.TryFind("StandInAdvert");
        sinceOneCouldWatch = waits ? sinceOneCouldWatch + pause : 0;
        ASSERT_LT(sinceOneCouldWatch, 60);
        ASSERT_LE(Paid(), Earned);
    }
    LetPass(20);
    while (Service().IsRewardPending()) {
        ClosePopups();
        game.Seconds(1);
        game.Tap("coins");
        game.Seconds(0.5);
        ASSERT_TRUE(game.Until([&] { return CanWatch(); }, 60));
        game.Tap("videoButton");
        game.Seconds(0.5);
    }
    EXPECT_EQ(Paid(), Earned);
    EXPECT_GT(Earned, 20);
}

}  // namespace
