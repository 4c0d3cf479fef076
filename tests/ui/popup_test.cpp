#include "core/statistics/StatisticService.h"
#include "engine/input/Pointer.h"
#include "engine/paint/Atlas.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "trials/TrialPopup.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupServerInfo.h"
#include "ui/UIService.h"

using namespace game;

namespace {

constexpr double Long = 0.5;  // enough for any popup to come or go

[[noreturn]] void Fail() { throw std::runtime_error("It cannot be shown"); }

/// The game with trial popups, each named by the test; a button of the scene lies behind them.
struct Popups : StartedGame {
    Popups() : StartedGame("Popups") { game.Seconds(1); }  // whoever has just come sees the game first

    PopupService& Service() const { return GetService<PopupService>(); }
    SceneObject& Owner() const { return App::World().Root(); }

    TrialPopup& Open(const std::string& name, TrialPopupData data = {}, PopupLayer layer = PopupLayer::Lowest,
                     bool forceOpen = false) const {
        auto& popup = Service().OpenPopup<TrialPopup>(std::move(data), layer, forceOpen);
        popup.Object().SetName(name);
        return popup;
    }
    std::string Seen() const {
        std::string names;
        for (auto* popup : App::World().Root().AllInChildren<BasePopup>()) names += popup->Name();
        return names;
    }
    void Close(const std::string& name) {
        game.Get<BasePopup>(name).Close();
        game.Seconds(Long);
    }
    /// Whether a tap beside everything reaches the world.
    bool WorldTakesTaps() {
        bool taken = false;
        Callback<Vector2> notice(&Owner(), [&] { taken = true; });
        GetService<InputService>().OnClick.Add(notice);
        game.Tap("540,60");
        GetService<InputService>().OnClick.Remove(notice);
        return taken;
    }
    void ExpectAllGone() {
        EXPECT_EQ(Seen(), "");
        EXPECT_FALSE(Service().IsAnyPopupOpen());
        EXPECT_TRUE(WorldTakesTaps());
    }
};

TEST_F(Popups, TheyStackOrWaitForTheirTurn) {
    // What is opened, one after another: a usual popup, one that is not stackable, one of those by force.
    // Then what is seen at first, and after each closing of the latest that is seen.
    const std::pair<std::string, std::string> cases[] = {
        {"N", "1"},     {"UU", "12 1"},   {"UN", "1 2"},     {"NU", "12 1"},
        {"UF", "12 1"}, {"UNN", "1 2 3"}, {"UUN", "12 1 3"}, {"UNU", "13 1 2"},
    };
    std::size_t told = 0;
    Service().OnPopupOpened.Add(&Owner(), [&] { ++told; });
    for (auto& [opened, expected] : cases) {
        SCOPED_TRACE(opened);
        told = 0;
        for (std::size_t i = 0; i < opened.size(); ++i) {
            auto type = opened[i] == 'U' ? PopupType::Default : PopupType::NonStackable;
            Open(std::to_string(i + 1), {.Type = type}, PopupLayer::Lowest, opened[i] == 'F');
        }
        EXPECT_EQ(told, opened.size());
        std::string seen = Seen();
        while (!Seen().empty()) {
            Close(std::string(1, Seen().back()));
            if (!Seen().empty()) seen += " " + Seen();
        }
        EXPECT_EQ(seen, expected);
        EXPECT_EQ(told, opened.size());
    }
}

TEST_F(Popups, OneWhosePrefabContentNamesIsToldWhatToShow) {
    auto prefab = App::Content().GetPrefab<SceneObject>("PopupServerInfo");
    Open("first");
    Service().OpenPopup(prefab, StandardPopupData{.Type = PopupType::NonStackable, .TextTitle = "Sale"},
                        PopupLayer::Event);
    EXPECT_EQ(Seen(), "first");
    Close("first");
    EXPECT_EQ(game.Get<Text>("PopupServerInfo/title").Content(), "Sale");
    EXPECT_ANY_THROW(Service().OpenPopup(prefab, TrialPopupData{}));
    EXPECT_EQ(Seen(), "PopupServerInfo");
}

TEST_F(Popups, APrefabOfItsOwnTakesThePlaceOfTheUsualOne) {
    for (auto& own : {Template<TrialPopup>(), App::Content().GetPrefab<TrialPopup>("JumpingTrialPopup")})
        Service().OpenPopup<TrialPopup>({}, own);
    EXPECT_EQ(Seen(), "TrialPopupJumpingTrialPopup");
}

TEST_F(Popups, OneThatOnlyShowsItsPrefabNeedsNoClass) {
    Service().OpenPopup("TrialNote");
    EXPECT_FALSE(game.TryFind("TrialNote/picture")) << "a white square, as it has none";
    game.Seconds(Long);
    game.Tap("TrialNote/closeButton");
    game.Seconds(Long);
    ExpectAllGone();
}

TEST_F(Popups, EscapePressesTheCloseButtonOfTheUppermost) {
    auto escape = [&] {
        App::Pointer().Strike(Pointer::Key::Escape);
        game.Seconds(Long);
        return Seen();
    };
    Open("a", {}, PopupLayer::Event);
    Open("b");
    Open("c");
    EXPECT_EQ(escape(), "abc") << "it does not answer yet";
    EXPECT_EQ(escape(), "bc");
    PlayScene();
    game.Frames();
    EXPECT_EQ(escape(), "bc") << "nobody sees them";
    EndScene();
    game.Frames();
    EXPECT_EQ(escape(), "b");
    Service().OpenPopup<PopupServerInfo>({}, PopupLayer::Notice);
    game.Seconds(Long);
    EXPECT_EQ(escape(), "bPopupServerInfo");
}

TEST_F(Popups, AHigherLayerLiesAboveALaterPopup) {
    Open("high", {}, PopupLayer::Event);
    Open("low");
    game.Seconds(Long);
    game.Tap(game.PlaceOf("low/closeButton"));
    game.Seconds(Long);
    EXPECT_EQ(Seen(), "low");
}

TEST_F(Popups, OneThatCannotOpenHoldsUpNobody) {
    Open("first");
    Open("broken", {.Type = PopupType::NonStackable, .OnFill = {&Owner(), Fail}});
    Open("next", {.Type = PopupType::NonStackable});
    Close("first");
    EXPECT_EQ(Seen(), "next");
    EXPECT_FALSE(WorldTakesTaps());
    EXPECT_NE(Logged.find("It cannot be shown"), std::string::npos);
    Close("next");
    ExpectAllGone();

    EXPECT_THROW(Open("broken", {.OnFill = {&Owner(), Fail}}), std::runtime_error);
    ExpectAllGone();  // at once, or it would be seen for a frame
}

TEST_F(Popups, OneThatHasWaitedCoversNoBuild) {
    Open("price");
    Open("offer", {.Type = PopupType::NonStackable});
    ScreenClaim build(&Owner(), {.HoldsPopups = true});
    Close("price");
    EXPECT_EQ(Seen(), "");
    build = {};
    game.Frames(2);
    EXPECT_EQ(Seen(), "offer");
}

TEST_F(Popups, EachClosesOnceHoweverItIsAsked) {
    auto close = [](BasePopup& popup) { popup.Close(); };
    auto doNothing = [](BasePopup&) {};
    auto closeTwice = [](BasePopup& popup) { popup.Close(), popup.Close(); };
    struct Case {
        std::string What;
        std::function<void(BasePopup&)> InFill, WhileOpening, WhenOpen;
    };
    const Case cases[] = {
        {"twice", doNothing, doNothing, closeTwice},
        {"while it opens, and again", doNothing, close, close},
        {"before it opens", close, doNothing, doNothing},
        {"by whoever destroys its object", doNothing, doNothing,
         [](BasePopup& popup) { popup.Object().Destroy(); }},
        {"together with all others", doNothing, doNothing, [&](BasePopup&) { Service().CloseAllPopup(); }},
    };
    for (auto& [what, inFill, whileOpening, whenOpen] : cases) {
        SCOPED_TRACE(what);
        int closed = 0;
        Ref<BasePopup> popup = Open("popup", {.OnFill = {&Owner(), inFill}});
        popup->OnClose.Add(&Owner(), Fail);
        popup->OnClose.Add(&Owner(), [&] { ++closed; });
        whileOpening(*popup);
        game.Seconds(0.16);
        if (popup) whenOpen(*popup);
        game.Seconds(Long);
        EXPECT_EQ(closed, 1);
        ExpectAllGone();
    }

    Open("open");
    auto& waiting = Open("waiting", {.Type = PopupType::NonStackable});
    Open("next", {.Type = PopupType::NonStackable});
    waiting.Close();
    Close("open");
    EXPECT_EQ(Seen(), "next");
    Close("next");
    ExpectAllGone();
}

TEST_F(Popups, NoneOpensWhileTheGameEnds) {
    bool opened = false;
    Open("open");
    Open("waiting", {.Type = PopupType::NonStackable, .OnFill = {&Owner(), [&] { opened = true; }}});
    game.Quit();
    EXPECT_FALSE(opened);
}

TEST_F(Popups, StatisticsOpenThem) {
    auto raise = [&](const std::string& statistic) {
        GetService<StatisticService>().IncreaseStatistic(statistic, 1);
        game.Frames(2);
        std::string seen = Seen();
        Service().CloseAllPopup();
        game.Seconds(Long);
        return seen;
    };
    EXPECT_EQ(raise("wave"), "");
    EXPECT_EQ(raise("wave"), "TrialPopup");
    EXPECT_EQ(raise("wave"), "") << "once in a player's life";
    EXPECT_EQ(raise("jump"), "");
    EXPECT_EQ(raise("jump"), "JumpingTrialPopup") << "one, although it raises its own statistic";
    EXPECT_EQ(raise("jump"), "JumpingTrialPopup");
    Restart();
    EXPECT_EQ(raise("wave"), "");
    EXPECT_EQ(raise("jump"), "JumpingTrialPopup");
    EXPECT_EQ(raise("dig"), "TrialPopup");
}

TEST_F(Popups, WhatTheEndOfTheGameCutsOffOpensInTheNext) {
    const Turn before(ByItself::Rewards);
    GetService<StatisticService>().SetStatistic("wave", 2);
    game.Seconds(1);
    EXPECT_EQ(Seen(), "");
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Seen(), "TrialPopup");
}

TEST_F(Popups, AStatisticTakesOneOutOfDate) {
    auto& statistics = GetService<StatisticService>();
    statistics.IncreaseStatistic("bored", 1);
    statistics.IncreaseStatistic("wave", 5);
    game.Seconds(1);
    EXPECT_EQ(Seen(), "");
}

TEST_F(Popups, CanvasesComeBackWithTheLastThatHidesThem) {
    auto shown = [] { return GetService<UIService>().GetActiveCanvasNames(); };
    const Canvases all = shown(), onlyPopups{CanvasName::Popup};
    Open("large", {.HidesCanvases = true});
    EXPECT_EQ(shown(), onlyPopups);
    Open("larger", {.HidesCanvases = true});
    Open("small");
    Close("larger");
    EXPECT_EQ(shown(), onlyPopups);
    Close("large");
    EXPECT_EQ(shown(), all);
}

TEST_F(Popups, AMessageShowsWhatThereIs) {
    struct Case {
        std::string Button;
        bool HasAction;
        std::string Picture;
        bool ShowsButton;
        Vector2 PictureSize;
    };
    const Case cases[] = {
        {"OK", true, "UI/Check", true, App::Atlas().Find("UI/Check").Size()},
        {"", true, "Backgrounds/logo_plate", false, {400, 268}},
        {"OK", false, "", false, {}},
    };
    for (auto& [button, hasAction, picture, showsButton, pictureSize] : cases) {
        SCOPED_TRACE(button + picture);
        StandardPopupData data{.TextButton = button, .AdditionalImageSprite = App::Atlas().Find(picture)};
        if (hasAction) data.OnButtonClicked = {&Owner(), ClosePopup};
        Service().OpenPopup<PopupStandard>(data);
        game.Seconds(Long);
        auto* image = game.TryFind("PopupStandard/picture");
        EXPECT_EQ(image ? image->Area()->Size() : Vector2(), pictureSize);
        EXPECT_EQ(game.TryFind("PopupStandard/actionButton") != nullptr, showsButton);
        game.Tap(showsButton ? "actionButton" : "closeButton");
        game.Seconds(Long);
        EXPECT_EQ(Seen(), "");
    }
}

TEST_F(Popups, AMessageOfAnyLengthStaysOnTheScreen) {
    float lastHeight = 0;
    for (int sentences : {1, 10, 100}) {
        SCOPED_TRACE(sentences);
        StandardPopupData data{.TextButton = "OK", .OnButtonClicked = {&Owner(), ClosePopup}};
        for (int i = 0; i < sentences; ++i) data.TextDescription += "The elephants carry the lanterns. ";
        Service().OpenPopup<PopupStandard>(data);
        game.Seconds(Long);
        float height = game.Find("PopupStandard/panel").Area()->Size().y;
        EXPECT_GT(height, lastHeight);
        EXPECT_LT(height, 2100);
        lastHeight = height;
        game.Tap("actionButton");
        game.Seconds(Long);
        EXPECT_EQ(Seen(), "") << "its button is out of reach";
    }
}

TEST_F(Popups, TheServersNoticeCannotBeDismissed) {
    Service().OpenPopup<PopupServerInfo>({.TextTitle = "Closed"}, PopupLayer::Notice);
    game.Seconds(Long);
    for (auto& seen : game.Find("PopupServerInfo").AllInChildren<Button>()) ADD_FAILURE() << seen->Name();
    game.Tap("540,1170");
    game.Tap(game.PlaceOf("short"));
    game.Tap("20,20");
    game.Seconds(Long);
    EXPECT_EQ(Seen(), "PopupServerInfo");
}

}  // namespace
