#include <set>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Random.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Text.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "park/skins/BeautifySkinElement.h"
#include "park/skins/PopupUnlockBeautifyObjectSkin.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

BeautifyService& Park() { return GetService<BeautifyService>(); }

/// The fountain and the carousel are finished, and the Ferris wheel lacks a stage. Coins are there.
struct SkinsTest : StartedGame {
    SkinsTest() : StartedGame("Looks") { WaitForPark(); }

    void WaitForPark() {
        game.Until([&] { return !game.TryFind("loadingScreen"); });
        game.Seconds(1);
    }
    void Travel(BiomeType biome) {
        GetService<BiomeService>().StartBiomeChange(biome);
        game.Until([&] {
            return !GetService<BiomeService>().IsLoading() && GetService<BiomeService>().BiomeType() == biome;
        });
        WaitForPark();
    }

    static BeautifyObjectSkin& Skins(const char* object) {
        return Park().FindObject(object)->Need<BeautifyObjectSkin>();
    }
    /// The Ferris wheel's last one.
    static const BeautifyObjectVisual& StageWaitingFor(const char* object, std::int32_t look) {
        auto& stage = *Park().FindObject("FerrisWheel")->GetNextBeautifyObjectVisual();
        BeautifyCondition owned;
        owned.BeautifyConditionType = BeautifyConditionType::BeautifyObjectSkin;
        owned.BeautifyObjectIdentifier = object;
        owned.BeautifyObjectSkin = look;
        const_cast<BeautifyObjectVisualData&>(*stage.BeautifyObjectVisualData()).BeautifyConditions = {owned};
        return stage;
    }
    /// The names of all looks that are seen of an object.
    static std::string Seen(const char* object) {
        std::string seen;
        for (const char* look : {"building", "look1", "look2", "look3"}) {
            for (auto* stage : {"", "stage3/look/", "stage4/look/"}) {
                auto* model = Skins(object).Object().Find(std::string(stage) + look);
                if (!model || !model->ActiveInHierarchy() || seen.ends_with(look)) continue;
                seen += look;
            }
        }
        return seen;
    }
    static std::int32_t Coins() {
        return GetService<InventoryService>().GetInventoryItemStackableAmount("Coin");
    }

    static bool IsChoiceOpen() {
        return GetService<PopupService>().CheckPopupOpen<PopupUnlockBeautifyObjectSkin>();
    }
    static bool IsScreenFree() {
        return !GetService<PopupService>().IsAnyPopupOpen() && GetService<InputService>().InputAllowed() &&
               GetService<UIService>().GetInactiveCanvasNames().empty();
    }
    void OpenChoice(const char* object) {
        Park().OnBeautifySkinClicked.Raise(*Park().FindObject(object));
        EXPECT_EQ(game.Get<Text>("purse/number").Content(), Loca::Number(Coins()))
            << "in its first picture, too";
        game.Seconds(1);
    }
    /// In the choice, as far as it is on the screen.
    void TapSkin(std::size_t skin) {
        auto elements = game.Find("skinElementParent").AllInChildren<BeautifySkinElement>();
        game.Tap(elements.at(skin)->Object());
        game.Seconds(0.5);
    }
};

TEST_F(SkinsTest, AFingerThatRestsOnItOpensTheChoice) {
    auto& camera = *BeautifyCamera::Instance;
    const struct {
        double Seconds;
        const char* To;  // where the finger goes, if anywhere
        bool Opens;
    } cases[] = {{0.7, "", false}, {1.3, "", true}, {1.3, "300,1700", false}};
    for (auto& [seconds, to, opens] : cases) {
        SCOPED_TRACE(std::to_string(seconds) + to);
        camera.MoveTo(Skins("Carousel").Position(), true, 0, 1, true);
        game.Frames();
        const Vector3 before = game.Find("parkCamera").Position();
        game.Press("Carousel/looks");
        game.Seconds(0.5);
        EXPECT_TRUE(game.TryFind("SkinPreviewTriggerBar"));
        if (*to) game.Move(to, 0.2);
        game.Seconds(seconds - 0.5);
        if (*to) EXPECT_GT((game.Find("parkCamera").Position() - before).Length(), 1) << "it moves the park";
        game.Lift();
        game.Seconds(1);
        EXPECT_FALSE(game.TryFind("SkinPreviewTriggerBar"));
        EXPECT_EQ(IsChoiceOpen(), opens);
        if (opens) game.Tap("closeButton");
        game.Seconds(1);
        EXPECT_TRUE(IsScreenFree());
    }

    for (auto& look : Skins("Carousel").Skins())
        const_cast<BeautifyObjectSkinData&>(look).IsSkinEventSkin = true;
    game.Press("Carousel/looks");
    game.Seconds(1.3);
    EXPECT_FALSE(game.TryFind("SkinPreviewTriggerBar")) << "there is nothing to choose from";
    game.Lift();
    game.Seconds(1);
    EXPECT_FALSE(IsChoiceOpen());
}

TEST_F(SkinsTest, OneIsTriedOnUntilItIsBoughtAndOpensAStageThatWaitsForIt) {
    auto& stage = StageWaitingFor("Carousel", 2);
    OpenChoice("Carousel");
    EXPECT_FALSE(game.TryFind("unlockButton"));
    TapSkin(1);
    game.Drag("200,1300", "600,1600");  // beside the sheet
    EXPECT_EQ(Seen("Carousel"), "look1");
    game.Tap("200,1300");
    EXPECT_EQ(Seen("Carousel"), "building");
    game.Seconds(1);

    OpenChoice("Carousel");
    TapSkin(2);
    EXPECT_EQ(stage.BeautifyState(), BeautifyState::Locked);
    game.Tap("unlockButton");
    EXPECT_EQ(stage.BeautifyState(), BeautifyState::Unlocked);
    EXPECT_EQ(Coins(), 17000);
    EXPECT_FALSE(game.TryFind("unlockButton"));
    TapSkin(1);
    GetService<InventoryService>().DecreaseInventoryItemStackable("Coin", Coins() - 1499);
    game.Tap("unlockButton");
    EXPECT_EQ(Coins(), 1499) << "one coin is missing";
    EXPECT_FALSE(Skins("Carousel").IsUnlocked(1));
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    EXPECT_EQ(Seen("Carousel"), "look2");
    Restart();
    WaitForPark();
    EXPECT_EQ(Seen("Carousel"), "look2");

    // An update has taken it away.
    RestartWith("\"SelectedSkinIndex\":2", "\"SelectedSkinIndex\":9");
    WaitForPark();
    EXPECT_EQ(Seen("Carousel"), "building");
}

TEST_F(SkinsTest, WhatStandsAroundItAndHowItIsSeenGoWithTheLook) {
    auto& camera = *BeautifyCamera::Instance;
    camera.SetZoom(30);
    OpenChoice("Carousel");
    const auto& usual = *Skins("Carousel").Object().Find("stage5/look/around");
    const auto& winter = *Skins("Carousel").Object().Find("look2/around");
    EXPECT_TRUE(usual.ActiveInHierarchy());
    TapSkin(2);
    EXPECT_TRUE(winter.ActiveInHierarchy());
    EXPECT_FALSE(usual.ActiveInHierarchy());
    game.Tap("unlockButton");
    game.Tap("closeButton");
    game.Seconds(1);

    game.Press(game.PlaceOf(winter.Child(winter.ChildCount() - 1)));
    game.Seconds(1.3);
    game.Lift();
    EXPECT_TRUE(IsChoiceOpen()) << "what is beside it is held like the carousel itself";
    TapSkin(0);
    EXPECT_TRUE(usual.ActiveInHierarchy());
    game.Tap("closeButton");
    game.Seconds(1);

    for (double seconds : {0.1, 1.0}) {
        SCOPED_TRACE(seconds);
        OpenChoice("Fountain");
        Skins("Fountain").ChangeSkin(2);
        game.Seconds(seconds);
        EXPECT_LT(camera.Zoom(), 30);
        game.Find("PopupUnlockBeautifyObjectSkin").Need<BasePopup>().Close();
        game.Seconds(1);
        EXPECT_EQ(camera.Zoom(), 30) << "as the player had it";
        EXPECT_TRUE(IsScreenFree());
    }
}

/// A player who taps whatever is there, and never waits.
TEST_F(SkinsTest, TheChosenOneIsSeenAndEachIsPaidForOnce) {
    Random chance;
    chance.Seed(3);
    const std::int32_t prices[] = {0, 1500, 3000, 4500};
    std::set<std::int32_t> owned{0};
    std::int32_t chosen = 0;
    for (int round = 0; round < 60; ++round) {
        SCOPED_TRACE(round);
        Park().OnBeautifySkinClicked.Raise(*Park().FindObject("Carousel"));
        for (int taps = static_cast<int>(chance.Index(6)); taps > 0; --taps) {
            game.Frames(chance.Between(0, 30));
            auto& skins = Skins("Carousel");
            if (chance.Index(3) == 0) {
                const std::int32_t tried = skins.ActualSkin();
                EXPECT_EQ(skins.UnlockSkin(tried), !owned.contains(tried));
                if (owned.insert(tried).second) chosen = tried;
            } else {
                const auto skin = static_cast<std::int32_t>(chance.Index(4));
                skins.ChangeSkin(skin);
                if (owned.contains(skin)) chosen = skin;
            }
        }
        game.Frames(chance.Between(0, 40));
        if (chance.Index(8) == 0) {
            Restart();
            WaitForPark();
        } else if (chance.Index(4) == 0) {
            GetService<PopupService>().CloseAllPopup();
        } else {
            game.Find("PopupUnlockBeautifyObjectSkin").Need<BasePopup>().Close();
        }
        game.Seconds(0.6);
        EXPECT_EQ(Seen("Carousel"), chosen == 0 ? "building" : "look" + std::to_string(chosen));
        std::int32_t paid = 0;
        for (std::int32_t skin : owned) paid += prices[skin];
        EXPECT_EQ(Coins(), 20000 - paid);
        EXPECT_TRUE(IsScreenFree());
    }
    EXPECT_EQ(owned.size(), 4u);
}

TEST_F(SkinsTest, WhatIsCountedComesByItselfWhereverThePlayerIs) {
    auto& statistics = GetService<StatisticService>();
    Travel(BiomeType::Savannah);
    statistics.SetStatistic("merge", 10'000);
    Travel(BiomeType::Starter);
    EXPECT_TRUE(Skins("FerrisWheel").IsUnlocked(2)) << "also before it is finished";
    EXPECT_EQ(Seen("Fountain"), "building");

    auto& stage = StageWaitingFor("Fountain", 2);
    EXPECT_EQ(stage.BeautifyState(), BeautifyState::Locked);
    auto& popup = GetService<PopupService>().OpenPopup<PopupStandard>();
    statistics.SetStatistic("BeautifyLevel", 12);
    EXPECT_EQ(stage.BeautifyState(), BeautifyState::Unlocked) << "it has waited for this one";
    game.Seconds(1);
    EXPECT_EQ(Seen("Fountain"), "building") << "it changes before the player's eyes";
    popup.Close();
    game.Seconds(0.5);
    EXPECT_EQ(Seen("Fountain"), "look2") << "it puts this one on";
    EXPECT_FALSE(IsScreenFree()) << "and shows it";
    const char* shown = "finishedUnlockSkinChange_Fountain_Gold";
    EXPECT_FALSE(statistics.HasReached(shown, 1));
    game.Seconds(4);
    EXPECT_TRUE(IsScreenFree());
    EXPECT_TRUE(statistics.HasReached(shown, 1));
    OpenChoice("Fountain");
    EXPECT_EQ(game.Find("skinElementParent").ChildCount(), 4u) << "that of an event isn't listed";
}

TEST_F(SkinsTest, TheChoiceOpensAfterTheLastBuild) {
    GetService<StatisticService>().SetStatistic("Preview_Shown_Castle", 1);  // which would open afterwards
    auto finish = [&](const char* object, int level) {
        Park().UpgradeByQuests(object, level, true);
        const bool opens = game.Until([] { return IsChoiceOpen(); }, 8);
        game.Seconds(1);
        if (opens) game.Tap("closeButton");
        game.Seconds(3);  // until the camera has shown what can be built next
        EXPECT_TRUE(IsScreenFree());
        return opens;
    };
    bool isFirst = false;
    GetService<StatisticService>().OnUpdated("FerrisWheel").Add(&Park(), [&] {
        GetService<PopupGate>().Open({&Park(), [&] { isFirst = IsChoiceOpen(); }});
    });
    EXPECT_TRUE(finish("FerrisWheel", 4)) << "some of its looks are months away";
    EXPECT_TRUE(isFirst) << "what else begins may lead to another place";
    for (int level : {2, 3, 4})
        EXPECT_FALSE(finish("Stable", level)) << "there is nothing to choose from yet";
    OpenChoice("FerrisWheel");
    Travel(BiomeType::Snow);
    EXPECT_FALSE(IsChoiceOpen()) << "it was about something that stands elsewhere";
    auto& last = *Park().FindObject("SnowHut")->GetNextBeautifyObjectVisual()->BeautifyObjectVisualData();
    const_cast<BeautifyObjectVisualData&>(last).AutoFinish = true;
    EXPECT_TRUE(finish("SnowHut", 4)) << "also after one that builds itself";
}

struct NewPark : StartedGame {};

TEST_F(NewPark, WhatHasComeEarlyWaitsInTheChoiceForTheLastBuild) {
    GetService<StatisticService>().SetStatistic("ChristmasCalendar_Collected_24", 1);
    for (int level : {2, 3, 4}) {
        Park().UpgradeByQuests("Fountain", level, true);
        game.Until([] { return !Park().Beautifying(); });
    }
    EXPECT_EQ(SkinsTest::Skins("Fountain").ActualSkin(), 0) << "the player has just built that";
    EXPECT_TRUE(game.Until([] { return SkinsTest::IsChoiceOpen(); }, 8));
}

TEST_F(SkinsTest, WhoTravelsAwayBeforeTheChoiceGetsItWhenTheyAreBack) {
    Park().UpgradeByQuests("FerrisWheel", 4, true);
    game.Until([] { return !Park().Beautifying(); });
    Travel(BiomeType::Snow);
    EXPECT_FALSE(IsChoiceOpen());
    Travel(BiomeType::Starter);
    EXPECT_TRUE(game.Until([] { return IsChoiceOpen(); }, 3));
}

TEST_F(SkinsTest, WhatComesWithTheLastBuildWaitsForTheChoice) {
    Park().UpgradeByQuests("FerrisWheel", 4, true);
    const auto level = Park().ActualBeautifyLevelData();
    CreditItem(level->NeededItemIdentifier, level->NeededItemAmount);
    game.Until([] { return !Park().Beautifying(); });
    EXPECT_EQ(GetService<UIService>().GetInactiveCanvasNames(),
              (Canvases{CanvasName::Display, CanvasName::Beautify}))
        << "nobody leaves before it, and the stars fly to the bar at the top";
    GetService<PopupGate>().Open(
        {&Park(),
         [] { GetService<PopupService>().OpenPopup<PopupStandard>({.Type = PopupType::NonStackable}); }});
    EXPECT_TRUE(game.Until([&] { return IsChoiceOpen(); }, 3)) << "once the stars have landed";
    EXPECT_FALSE(game.TryFind("PopupLevelUp"));
    EXPECT_FALSE(GetService<PopupService>().CheckPopupOpen<PopupStandard>());
}

TEST_F(SkinsTest, EachThatIsCountedTellsWhatFor) {
    for (auto& [identifier, object] : Park().BeautifyObjectData())
        for (auto& skin : object->BeautifyObjectSkinData) {
            if (!skin.IsCounted() || skin.IsSkinEventSkin) continue;
            const std::string key = "beautify_unlock_skin_statistic_unlock_" + skin.UnlockedBy.StatisticName;
            const std::string text = Loca::Get("BeautifyPopups", key);
            if (skin.UnlockedBy.StatisticAmount > 1)
                EXPECT_NE(text.find("%%AMOUNT%%"), std::string::npos) << key;
            else
                EXPECT_EQ(text.find(key), std::string::npos) << text;
        }
}

}  // namespace
