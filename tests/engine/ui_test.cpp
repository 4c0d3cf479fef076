#include <gtest/gtest.h>

#include "engine/base/Utf8.h"
#include "engine/content/Content.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/paint/Painter.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "engine/ui/TextLinks.h"
#include "engine/ui/Toggle.h"
#include "support/Allocations.h"
#include "support/Game.h"

using namespace engine;

namespace {

/// The page with all widgets, and a player's finger.
struct InterfaceTest : testing::Test, Owner {
    Game TheGame{"Widgets"};
    int Clicks = 0;

    Button& Watched(std::string_view name) {
        Button& button = TheGame.Get<Button>(name);
        button.OnClicked.Add(this, [this] { ++Clicks; });
        return button;
    }
};

TEST_F(InterfaceTest, AButtonIsClickedWhereItWasPressed) {
    Button& button = Watched("goButton");
    SceneObject& face = TheGame.Find("goButton/face");
    float rest = face.LocalPosition().y;
    Sprite up = button.Get<Image>()->Sprite();

    App::Pointer().Press(TheGame.PlaceOf("goButton"));
    TheGame.Frames();
    EXPECT_NE(button.Get<Image>()->Sprite(), up) << "it answers within a frame";
    EXPECT_LT(face.LocalPosition().y, rest);
    App::Pointer().Release(TheGame.PlaceOf("goButton"));
    TheGame.Frames();
    EXPECT_EQ(Clicks, 1);
    EXPECT_EQ(button.Get<Image>()->Sprite(), up);
    EXPECT_EQ(face.LocalPosition().y, rest);

    const Vector2 edge = TheGame.PlaceOf("goButton") + Vector2{button.Object().Area()->Size().x / 2 - 5, 0};
    TheGame.Drag(edge, edge + Vector2{15, 0}, 0.1);
    EXPECT_EQ(Clicks, 2) << "fingers tremble";
    TheGame.Drag("goButton", "buyButton");
    EXPECT_EQ(Clicks, 2) << "the finger left it";
    button.SetInteractable(false);
    TheGame.Tap("goButton");
    EXPECT_EQ(Clicks, 2);
}

TEST_F(InterfaceTest, GroupsDecideOverEverythingBelow) {
    Button& button = Watched("fadedButton");
    Group& group = TheGame.Get<Group>("faded");
    TheGame.Tap("fadedButton");
    EXPECT_EQ(Clicks, 0);
    group.SetInteractable(true);
    TheGame.Tap("fadedButton");
    EXPECT_EQ(Clicks, 1);
    group.SetAlpha(0);
    TheGame.Tap(TheGame.PlaceOf("fadedButton"));
    EXPECT_EQ(Clicks, 1) << "what can't be seen can't be tapped";
    EXPECT_TRUE(button.Interactable());
}

TEST_F(InterfaceTest, TheTopmostThingIsTouched) {
    Watched("goButton");
    SceneObject& canvas = TheGame.Find("canvas");
    SceneObject& cover = canvas.AddChild("cover");
    cover.Add<Canvas>().SetOverrideSorting(true);
    cover.SetPosition(TheGame.Find("goButton").Position());
    Image& image = cover.Add<Image>();

    cover.Get<Canvas>()->SetSortingOrder(5);
    EXPECT_THROW(TheGame.Tap("goButton"), std::runtime_error) << "a test means what it names";
    TheGame.Tap(TheGame.PlaceOf("goButton"));
    EXPECT_EQ(Clicks, 0);
    cover.Get<Canvas>()->SetSortingOrder(-5);
    TheGame.Seconds(0.5);  // the player sees that it is gone
    TheGame.Tap("goButton");
    EXPECT_EQ(Clicks, 1) << "a lower canvas lies behind";
    cover.Get<Canvas>()->SetSortingOrder(5);
    image.SetTouchable(false);
    TheGame.Tap("goButton");
    EXPECT_EQ(Clicks, 2);
    image.SetTouchable(true);
    cover.SetLocalScale(0);
    TheGame.Seconds(0.5);
    TheGame.Tap("goButton");
    EXPECT_EQ(Clicks, 3) << "what is about to grow covers nothing";
}

/// A button that comes over the one that is tapped, and goes again.
struct OngoingTapsTest : InterfaceTest {
    const Vector2 Place = TheGame.PlaceOf("goButton");
    int NewClicks = 0;
    Button& New = Newcomer();

    OngoingTapsTest() { Watched("goButton"); }

    Button& Newcomer() {
        SceneObject& cover = TheGame.Find("canvas").AddChild("newcomer");
        cover.Add<Canvas>().SetOverrideSorting(true);
        cover.Get<Canvas>()->SetSortingOrder(5);
        cover.SetPosition(TheGame.Find("goButton").Position());
        cover.Add<Image>();
        Button& button = cover.Add<Button>();
        button.OnClicked.Add(this, [this] { ++NewClicks; });
        button.SetActive(false);
        return button;
    }
    void Tap(Vector2 at, double pause) {
        App::Pointer().Press(at);
        TheGame.Seconds(0.1);
        App::Pointer().Release(at);
        TheGame.Seconds(pause);
    }
    /// Until the new button answers.
    int Taps(Vector2 at, double pause) {
        for (int taps = 1; taps < 20; ++taps) {
            Tap(at, pause);
            if (NewClicks > 0) return taps;
        }
        return 0;
    }
};

TEST_F(OngoingTapsTest, ANewButtonTakesThemAfterAPauseOrASecond) {
    const Vector2 beside = Place + Vector2{60, 20}, nothing{1060, 30};
    const struct {
        const char* What;
        std::function<void()> Begin;
        double Pause;
        int Taps;
    } cases[] = {
        {"five taps a second", [&] { Tap(Place, 0.1); }, 0.1, 6},
        {"two a second", [&] { Tap(Place, 0.4); }, 0.4, 3},
        {"the finger slips", [&] { Tap(beside, 0.1); }, 0.1, 6},
        {"after a pause", [&] { Tap(Place, 0.5); }, 0.1, 1},
        {"taps elsewhere", [&] { Tap(nothing, 0.1); }, 0.1, 1},
        {"the other thumb taps elsewhere", [&] { Tap(Place, 0.1), Tap(nothing, 0.1); }, 0.1, 6},
        {"it was there, switched off",
         [&] {
             New.SetActive(true);
             New.SetInteractable(false);
             Tap(Place, 0.1);
             New.SetInteractable(true);
         },
         0.1, 1},
        {"it does something else now",
         [&] {
             New.SetActive(true);
             Tap(Place, 0.1);
             NewClicks = 0;
             App::Interface().TakeForNew(New);
         },
         0.1, 6},
        {"it was seen before, and is back",
         [&] {
             Tap(Place, 0.1);
             New.SetActive(true);
             Tap(Place, 0.1);
             New.SetActive(false);
             for (int i = 0; i < 10; ++i) Tap(Place, 0.1);
         },
         0.1, 6},
    };
    for (auto& [what, begin, pause, taps] : cases) {
        SCOPED_TRACE(what);
        begin();
        New.SetActive(true);
        EXPECT_EQ(Taps(Place, pause), taps);
        New.SetActive(false);
        NewClicks = 0;
        TheGame.Seconds(1);
    }
}

TEST_F(OngoingTapsTest, WhatWasThereAnswersEachTap) {
    for (int i = 0; i < 10; ++i) Tap(Place, 0.05);
    EXPECT_EQ(Clicks, 10);
    New.SetActive(true);
    Tap(Place, 0.1);
    New.SetActive(false);
    Tap(Place, 0.1);
    EXPECT_EQ(Clicks, 11) << "whatever lay over it for a moment";
    Tap(TheGame.PlaceOf("first") + Vector2{50, 0}, 0.1);
    Tap(TheGame.PlaceOf("second") - Vector2{50, 0}, 0.1);
    EXPECT_TRUE(TheGame.Get<Toggle>("second").IsOn()) << "the finger has moved over to it";
    TheGame.Seconds(1);
    TheGame.Drag(Vector2{1060, 30}, Place);
    Tap(Place, 0.1);
    EXPECT_EQ(Clicks, 12) << "something has been dragged onto it";
}

TEST_F(InterfaceTest, AListScrollsAndItsButtonsStillClick) {
    Watched("entry2");
    ScrollView& list = TheGame.Get<ScrollView>("list");
    EXPECT_FLOAT_EQ(list.NormalizedPosition().y, 1) << "it begins at the top";
    TheGame.Tap("entry2");
    EXPECT_EQ(Clicks, 1);

    Vector2 before = TheGame.PlaceOf("entry2");
    TheGame.Drag("entry2", "270,1000", 0.5);
    EXPECT_EQ(Clicks, 1) << "a drag is no tap";
    EXPECT_GT(TheGame.PlaceOf("entry2").y, before.y + 100);
    TheGame.Press("entry2");
    before = TheGame.PlaceOf("entry2");
    TheGame.Seconds(0.3);
    EXPECT_EQ(TheGame.PlaceOf("entry2"), before);
    TheGame.Lift();
    EXPECT_EQ(Clicks, 1) << "this touch has stopped it";
    TheGame.Seconds(3);
    TheGame.Drag("entry5", "270,200");
    TheGame.Seconds(3);
    EXPECT_NEAR(list.NormalizedPosition().y, 1, 0.01) << "pulled too far, it springs back";

    list.SetNormalizedPosition({0, 0});
    EXPECT_NEAR(list.NormalizedPosition().y, 0, 0.001);
    EXPECT_EQ(list.NormalizedPosition().x, 0) << "nothing to scroll sideways";
    TheGame.Tap(TheGame.PlaceOf("entry2"));
    EXPECT_EQ(Clicks, 1) << "outside the window it is out of reach";
    TheGame.Wheel("list", 1);
    EXPECT_GT(list.NormalizedPosition().y, 0);
}

TEST_F(InterfaceTest, AFingerThatTheGameIsTakenAwayFromTapsNothing) {
    Watched("goButton");
    for (double seconds : {0.0, 0.2}) {
        App::Pointer().Press(TheGame.PlaceOf("goButton"));
        TheGame.Seconds(seconds);
        App::Pointer().LiftAll();
        TheGame.Frames(5);
    }
    EXPECT_EQ(Clicks, 0);
    TheGame.Tap("goButton");
    EXPECT_EQ(Clicks, 1);
}

TEST_F(InterfaceTest, FingersThatZoomTapNothing) {
    Watched("goButton");
    const Vector2 button = TheGame.PlaceOf("goButton");
    for (float side : {-150, 150}) {
        TheGame.Pinch(button + Vector2{side, 0}, 100, 300);  // one slides onto it
        TheGame.Frames(2);
        TheGame.Pinch(button + Vector2{side, 0}, 300, 200);  // one begins there
        TheGame.Frames(2);
    }
    App::Pointer().Press(button, 1);  // which rests
    App::Pointer().Press(button + Vector2{0, 200}, 2);
    for (int i = 1; i <= 20; ++i) {
        App::Pointer().Move(button + Vector2{0, 200 + i * 10.0f}, 2);
        TheGame.Frames();
    }
    for (int finger : {1, 2}) App::Pointer().Release(button + Vector2{0, 400.0f * (finger - 1)}, finger);
    TheGame.Frames(4);
    for (int finger : {1, 2}) App::Pointer().Press(button + Vector2{-60, 200.0f * (finger - 1)}, finger);
    for (int finger : {2, 1}) App::Pointer().Move(button + Vector2{60, 200.0f * (finger - 1)}, finger);
    for (int finger : {2, 1}) App::Pointer().Release(button + Vector2{60, 200.0f * (finger - 1)}, finger);
    for (int i = 0; i < 5; ++i) TheGame.Frame(0.07);  // so slowly that one has come and gone between two
    EXPECT_EQ(Clicks, 0);
}

TEST_F(InterfaceTest, AListStopsUnderTheFingerThatHasJustFlickedIt) {
    ScrollView& list = TheGame.Get<ScrollView>("list");
    const Vector2 start = TheGame.PlaceOf("list");
    TheGame.Drag(start, start + Vector2{0, 100}, 0.1);
    TheGame.Press(start);
    const Vector2 place = list.NormalizedPosition();
    TheGame.Seconds(0.3);
    EXPECT_EQ(list.NormalizedPosition(), place);
}

TEST_F(InterfaceTest, AListEndsBelowAndARowOnTheRight) {
    Instantiate(App::Content().GetPrefab("BoardInterface"), App::World().Root());
    TheGame.Frames(2);
    const struct {
        const char *View, *Entries;
        Vector2 Begin, End;
    } cases[] = {{"list", "list/content", {0, 1}, {0, 0}}, {"quests", "questRow", {0, 1}, {1, 1}}};
    for (auto& [name, entries, begin, end] : cases) {
        SCOPED_TRACE(name);
        ScrollView& view = TheGame.Get<ScrollView>(name);
        EXPECT_FALSE(view.IsAtEnd());
        view.SetNormalizedPosition(Lerp(begin, end, 0.99f));
        EXPECT_FALSE(view.IsAtEnd());
        view.SetNormalizedPosition(Lerp(begin, end, 0.994f));
        EXPECT_TRUE(view.IsAtEnd()) << "nobody sees the difference";
        view.SetNormalizedPosition(begin);
        SceneObject& content = TheGame.Find(entries);
        while (content.ChildCount() > 1) {
            content.Child(1).Destroy();
            TheGame.Frames(2);
        }
        EXPECT_TRUE(view.IsAtEnd()) << "all of it is in view";
    }
}

TEST_F(InterfaceTest, AFlickBetweenTwoPicturesMovesAListAndPressesNothing) {
    Watched("entry2");
    const Vector2 before = TheGame.PlaceOf("entry2");
    App::Pointer().Press(before);
    App::Pointer().Move(before + Vector2{0, 40});
    App::Pointer().Release(before + Vector2{0, 40});
    TheGame.Frame(0.07);
    TheGame.Frame(0.07);
    EXPECT_GE(TheGame.PlaceOf("entry2").y, before.y + 40);
    TheGame.Frame(0.07);
    EXPECT_EQ(Clicks, 0);
}

TEST_F(InterfaceTest, TapsEndWithTheFingerAlsoWhenThePhoneCannotFollow) {
    Watched("goButton");
    const Vector2 button = TheGame.PlaceOf("goButton");
    for (int i = 0; i < 60; ++i) {
        App::Pointer().Press(button);
        App::Pointer().Release(button);
        TheGame.Frame(0.07);
    }
    const int before = Clicks;
    EXPECT_GE(before, 28) << "it does what it can";
    const Vector2 next = TheGame.PlaceOf("musicSwitch");
    App::Pointer().Press(next);
    App::Pointer().Release(next);
    TheGame.Seconds(2);
    EXPECT_LE(Clicks - before, 6);
    EXPECT_TRUE(TheGame.Get<Toggle>("musicSwitch").IsOn()) << "a single tap is never lost";
}

TEST_F(InterfaceTest, SwitchesAndSlidersKeepWhatThePlayerSets) {
    Toggle& music = TheGame.Get<Toggle>("musicSwitch");
    TheGame.Tap("musicSwitch");
    EXPECT_TRUE(music.IsOn());
    TheGame.Tap("musicSwitch");
    EXPECT_FALSE(music.IsOn());

    TheGame.Tap("second");
    TheGame.Tap("second");
    EXPECT_TRUE(TheGame.Get<Toggle>("second").IsOn()) << "of a group one stays on";
    EXPECT_FALSE(TheGame.Get<Toggle>("first").IsOn());

    Slider& volume = TheGame.Get<Slider>("volume");
    float heard = 0;
    volume.OnValueChanged.Add(this, [&](float value) { heard = value; });
    TheGame.Drag("volume/handle", "2000,1850");
    EXPECT_EQ(volume.Value(), 1);
    EXPECT_EQ(heard, 1);
    TheGame.Tap(TheGame.PlaceOf("progress"));
    EXPECT_FLOAT_EQ(TheGame.Get<Slider>("progress").Value(), 0.7f);
}

TEST_F(InterfaceTest, ATextFieldTakesWhatIsTyped) {
    TextField& field = TheGame.Get<TextField>("playerName");
    std::string edited;
    field.OnEdited.Add(this, [&](const std::string& text) { edited = text; });
    TheGame.Type("lost");
    EXPECT_EQ(field.Value(), "") << "nobody has tapped it yet";
    TheGame.Tap("playerName");
    TheGame.Type("Zoë <b>");
    App::Pointer().Strike(Pointer::Key::Home);
    App::Pointer().Strike(Pointer::Key::Right);
    App::Pointer().Strike(Pointer::Key::Right);
    App::Pointer().Strike(Pointer::Key::Delete);
    TheGame.Frames();
    EXPECT_EQ(field.Value(), "Zo <b>");
    TheGame.Type("éééééééééé");
    EXPECT_EQ(field.Value(), "Zoéééééé <b>") << "no more than its limit";
    App::Pointer().Strike(Pointer::Key::Enter);
    TheGame.Frames();
    EXPECT_EQ(edited, field.Value());
    EXPECT_EQ(TheGame.Get<Text>("playerName/text").Content(), field.Value());
    TheGame.Tap("playerName");
    App::Pointer().Strike(Pointer::Key::End);
    App::Pointer().Strike(Pointer::Key::Backspace);
    TheGame.Frames();
    EXPECT_EQ(field.Value(), "Zoéééééé <b") << "it can be typed into again";
    TheGame.Tap("musicSwitch");
    EXPECT_EQ(edited, field.Value()) << "a touch elsewhere ends it";
    TheGame.Tap("playerName");
    TheGame.Type("WWWWWWWWWWWW");
    EXPECT_EQ(field.Value(), "WWWWWWWWWWWW") << "the first letter begins anew";
    Text& text = TheGame.Get<Text>("playerName/text");
    EXPECT_LE(text.PreferredSize().x, text.Object().Area()->Size().x);
    App::Pointer().Strike(Pointer::Key::Backspace);
    TheGame.Frames();
    TheGame.Type("M");
    EXPECT_TRUE(text.Content().ends_with("WM")) << "what is written last is seen";
}

TEST_F(InterfaceTest, TheCaretStandsWhereTheNextLetterComes) {
    TextField& field = TheGame.Get<TextField>("playerName");
    auto caret = [this] { return TheGame.Find("playerName/caret").Area()->AnchoredPosition().x; };
    TheGame.Tap("playerName");
    float empty = caret();
    TheGame.Type("ab");
    EXPECT_GT(caret(), empty + 20);
    App::Pointer().Strike(Pointer::Key::Home);
    TheGame.Frames();
    EXPECT_NEAR(caret(), empty, 0.01);
    App::Pointer().Strike(Pointer::Key::Delete);
    App::Pointer().Strike(Pointer::Key::Delete);
    TheGame.Frames();
    TheGame.Type("אבג");
    EXPECT_NEAR(caret(), empty, 0.01) << "at the left of what is read from the right";
    App::Pointer().Strike(Pointer::Key::Right);
    TheGame.Frames();
    EXPECT_GT(caret(), empty + 10);
    TheGame.Type("ד");
    EXPECT_EQ(field.Value(), "אבדג");
    App::Pointer().Strike(Pointer::Key::End);
    TheGame.Frames();
    TheGame.Type("👨‍👩‍👧");
    App::Pointer().Strike(Pointer::Key::Backspace);
    TheGame.Frames();
    EXPECT_EQ(field.Value(), "אבדג") << "an emoji goes as a whole";
}

/// The page with what players write and choose.
struct FormsTest : testing::Test, Owner {
    Game TheGame{"Forms"};

    void Strike(Pointer::Key key, int times = 1) {
        for (int i = 0; i < times; ++i) App::Pointer().Strike(key);
        TheGame.Frames();
    }
    /// Where the letter stands, on the screen.
    Vector2 PlaceOfLetter(std::string_view field, std::size_t letter) {
        Text& text = TheGame.Get<Text>(std::string(field) + "/text");
        const Rect bounds = text.Object().Area()->Bounds();
        const Vector2 place = text.Layout().PlaceBefore(letter) + Vector2{bounds.x + 2, bounds.y + 10};
        return App::Stage().InterfaceCamera()->WorldToScreen(text.Object().ToWorld(Vector3(place))).xy();
    }
    bool ShowsCaret(std::string_view field) {
        const SceneObject& caret = TheGame.Find(std::string(field) + "/text").Child(1);
        return TheGame.Find(std::string(field) + "/window").Area()->Contains(caret.Area()->WorldCenter());
    }
};

TEST_F(FormsTest, ALongTextIsWrittenInLines) {
    TextField& field = TheGame.Get<TextField>("aboutField");
    std::string words;
    for (char first = 'a'; first <= 'w'; ++first) words += first + std::string("-something ");
    TheGame.Tap("aboutField");
    TheGame.Type(words);
    EXPECT_EQ(Utf16Length(field.Value()), 255);
    EXPECT_TRUE(ShowsCaret("aboutField"));
    Strike(Pointer::Key::Up, 12);
    EXPECT_TRUE(ShowsCaret("aboutField"));
    TheGame.Tap(PlaceOfLetter("aboutField", 14));
    Strike(Pointer::Key::Delete);
    TheGame.Type("B");
    EXPECT_TRUE(field.Value().starts_with("a-something b-Bomething c")) << field.Value();

    TheGame.Tap("nameField");
    EXPECT_EQ(field.Value().size(), 255u) << "the next tap into it marks nothing";
    TheGame.Tap("aboutField");
    Strike(Pointer::Key::Backspace);
    EXPECT_EQ(field.Value().size(), 254u);
    TheGame.Type("🦆");
    EXPECT_EQ(field.Value().size(), 254u) << "it is counted as two";

    const Vector2 place = TheGame.PlaceOf("aboutField");
    TheGame.Drag(place, place + Vector2{0, -80}, 0.15);
    TheGame.Tap(place);
    Strike(Pointer::Key::Backspace);
    EXPECT_EQ(field.Value().size(), 253u) << "who reads on goes on writing";

    field.SetValue("one\n");
    Strike(Pointer::Key::End);
    TheGame.Type("two");
    EXPECT_EQ(field.Value(), "one\ntwo");
    Strike(Pointer::Key::Home);
    TheGame.Type("and ");
    EXPECT_EQ(field.Value(), "one\nand two");
}

TEST_F(FormsTest, EnterSendsAndOneCanWriteOn) {
    TextField& field = TheGame.Get<TextField>("chatField");
    std::string sent, edited;
    field.OnEntered.Add(this, [&](const std::string& text) {
        sent += text + "; ";
        field.SetValue("");
    });
    field.OnEdited.Add(this, [&](const std::string& text) { edited += text + "; "; });
    const float low = field.Object().Area()->Size().y;
    TheGame.Tap("chatField");
    App::Pointer().Type("Hello");  // all of it within a frame
    App::Pointer().Strike(Pointer::Key::Enter);
    App::Pointer().Type("Bx");
    App::Pointer().Strike(Pointer::Key::Backspace);
    App::Pointer().Type("ye");
    TheGame.Frames();
    EXPECT_EQ(sent, "Hello; ");
    EXPECT_EQ(field.Value(), "Bye");
    TheGame.Tap("nameField");
    EXPECT_EQ(sent, "Hello; ") << "a touch elsewhere sends nothing";
    EXPECT_EQ(edited, "Bye; ");
    App::Interface().TypeInto(&field);  // as a button beside it does
    TheGame.Type("!");
    EXPECT_EQ(field.Value(), "Bye!");
    EXPECT_EQ(TheGame.Get<TextField>("nameField").Value(), "");

    TheGame.Tap("chatField");
    TheGame.Type(" and many more words, for which one line has no room at all, not even a long one");
    EXPECT_GT(field.Object().Area()->Size().y, low + 30) << "it grows";
    Strike(Pointer::Key::Enter);
    EXPECT_EQ(field.Object().Area()->Size().y, low);
}

TEST_F(FormsTest, ADropDownLiesOverEverythingAndTellsWhatThePlayerChose) {
    DropDown& language = TheGame.Get<DropDown>("language");
    std::string chosen;
    language.OnChosen.Add(this, [&](int option) { chosen += std::to_string(option) + "; "; });
    language.SetChosen(17);
    EXPECT_EQ(TheGame.Get<Text>("language/chosenText").Content(), "中文");
    EXPECT_EQ(chosen, "") << "only the player's choice is told";

    TheGame.TapOn("language", 2);  // the second one isn't meant for the list that has just come
    TheGame.Tap("chosenOption");   // a long list opens where the chosen one is seen
    EXPECT_EQ(TheGame.TryFind("panel/scrollView"), nullptr);
    EXPECT_EQ(chosen, "") << "it was chosen before";
    TheGame.Tap("language");
    TheGame.Wheel("panel/scrollView", 20);
    TheGame.Tap(TheGame.Find("panel/scrollView/content").Child(1));
    EXPECT_EQ(chosen, "1; ");
    EXPECT_EQ(language.Chosen(), 1);

    TheGame.Seconds(1);
    TheGame.Tap("role1");  // which stands in a list that would cut it off
    TheGame.Tap(TheGame.Find("panel/scrollView/content").Child(2));
    EXPECT_EQ(TheGame.Get<DropDown>("role1").Chosen(), 2);
    TheGame.Seconds(1);
    TheGame.Tap("dayDropDown");
    EXPECT_GT(TheGame.PlaceOf("panel/scrollView").y, TheGame.PlaceOf("dayDropDown").y)
        << "there is room above";
    TheGame.Tap(TheGame.PlaceOf("nameField"));
    EXPECT_EQ(TheGame.TryFind("panel/scrollView"), nullptr);
    EXPECT_TRUE(TheGame.Find("nameField/placeholder").Active()) << "the touch only closed the list";
    TheGame.Seconds(1);
    TheGame.Tap("language");
    TheGame.Find("language").Destroy();
    TheGame.Frames(2);
    EXPECT_EQ(TheGame.TryFind("panel/scrollView"), nullptr) << "it leaves with its button";
    TheGame.Seconds(1);
    TheGame.Tap("role1");
    TheGame.Find("canvas").Destroy();
    TheGame.Frames(2);
}

TEST_F(InterfaceTest, LinksInATextAnswerATap) {
    std::string opened;
    TheGame.Get<TextLinks>("letterText").OnLinkClicked.Add(this, [&](const std::string& id) {
        opened += id;
    });
    Text& text = TheGame.Get<Text>("letterText");
    const TextLayout& layout = text.Layout();
    auto tap = [&](const TextLayout::Letter& letter) {
        Rect bounds = text.Object().Area()->Bounds();
        Vector3 place =
            text.Object().ToWorld({bounds.x + letter.X + letter.Advance / 2, bounds.y + letter.Baseline + 5});
        TheGame.Tap(App::Stage().InterfaceCamera()->WorldToScreen(place).xy());
    };
    tap(layout.Letters.front());
    EXPECT_EQ(opened, "");
    tap(layout.Letters[layout.Letters.size() - 3]);
    EXPECT_EQ(opened, "park");
}

TEST_F(InterfaceTest, LayoutsFollowTheirContent) {
    SceneObject& content = TheGame.Find("list/content");
    float height = content.Area()->Size().y, place = TheGame.PlaceOf("entry2").y;
    TheGame.Find("entry1").SetActive(false);
    TheGame.Frames();
    EXPECT_LT(content.Area()->Size().y, height);
    EXPECT_GT(TheGame.PlaceOf("entry2").y, place);

    // The label takes the width of its text, and stays in the middle with its icon.
    float icon = TheGame.PlaceOf("buyButton/icon").x;
    TheGame.Get<Text>("buyButton/label").SetText("2,000");
    Layout::ArrangeAll(TheGame.Find("buyButton"));
    EXPECT_LT(TheGame.PlaceOf("buyButton/icon").x, icon);
}

TEST_F(InterfaceTest, ARestingPageCostsNothing) {
    TheGame.Seconds(1);
    EXPECT_TRUE(App::Stage().DrawChanges());
    EXPECT_FALSE(App::Stage().DrawChanges());
    App::Stage().Draw();
    Allocations allocations;
    TheGame.Frames(10);
    App::Stage().Draw();
    EXPECT_EQ(allocations.Count(), 0);
    EXPECT_FALSE(App::Stage().DrawChanges());
    TheGame.Get<Text>("goButton/label").SetText("Come");
    EXPECT_TRUE(App::Stage().DrawChanges());
}

TEST_F(InterfaceTest, WhatWasSeenMeltsIntoWhatComes) {
    auto green = [] {
        App::Stage().Draw();
        return App::Painter().PixelAt(2, 2).g;
    };
    const float before = green();
    App::Stage().Melt(1);
    TheGame.Find("canvas").SetActive(false);  // and what comes is black
    App::Stage().Melt(1);                     // for somebody else, in the same moment
    EXPECT_NEAR(green(), before, 0.01f);
    TheGame.Seconds(0.5);
    EXPECT_NEAR(green(), before / 2, 0.02f);
    TheGame.Seconds(0.6);
    EXPECT_EQ(green(), 0);
    EXPECT_FALSE(App::Stage().DrawChanges());
}

}  // namespace
