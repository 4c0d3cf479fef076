#include "engine/content/Content.h"
#include "engine/scene/Instantiate.h"
#include "support/StartedGame.h"
#include "ui/widgets/TabButton.h"
#include "ui/widgets/TabControl.h"
#include "ui/widgets/TabPage.h"

using namespace game;

namespace {

/// Writes down what it is told.
struct DiaryPage : TabPage {
    std::string* Diary = nullptr;
    bool Fails = false;

    void Write(const char* what) const {
        if (Diary) *Diary += what + Name() + " ";
    }
    void Activated() override { Write("+"); }
    void Refresh() override { Write("refresh"); }
    void OnClose() override {
        Write("-");
        if (Fails) throw std::runtime_error("It cannot close");
    }
    void OnReset() override { Write("reset"); }
};

struct Tabs : testing::Test {
    Game game{"Widgets"};
    TabControl& Control = Instantiate(App::Content().GetPrefab<TabControl>("Tabs"), game.Find("canvas"));
    std::vector<DiaryPage*> Pages;
    std::string Diary;

    /// Adds tabs named "tab0", "tab1" ... and tells what their pages heard of it.
    std::string Add(int count) {
        std::vector<Ref<TabButton>> buttons;
        std::vector<Ref<TabPage>> pages;
        for (int i = 0; i < count; ++i) {
            std::string number = std::to_string(Pages.size());
            auto& button = Instantiate(App::Content().GetPrefab<TabButton>("Tab"), game.Find("tabs"));
            button.Object().SetName("tab" + number);
            buttons.push_back(button);
            Pages.push_back(&game.Find("pages").AddChild(number).Add<DiaryPage>());
            Pages.back()->Diary = &Diary;
            pages.push_back(*Pages.back());
        }
        Diary.clear();
        Control.AddTabs(buttons, pages);
        game.Frames();
        return Diary;
    }
    std::string Tap(const std::string& tab) {
        Diary.clear();
        game.Tap(tab);
        return Diary;
    }
    std::string Reset() {
        Diary.clear();
        Control.ResetTabs();
        Pages.clear();
        return Diary;
    }
};

TEST_F(Tabs, PagesHearWhenTheyComeAndGo) {
    EXPECT_EQ(Add(2), "-0 +0 ");
    EXPECT_EQ(Tap("tab1"), "-0 +1 ");
    EXPECT_EQ(Tap("tab0"), "-1 refresh0 +0 ");
    EXPECT_EQ(Tap("tab0"), "-0 refresh0 +0 ");
    EXPECT_EQ(Add(1), "-0 refresh0 +0 ");
    game.Seconds(0.5);  // the others have moved
    EXPECT_EQ(Tap("tab1"), "-0 refresh1 +1 ") << "once, although tabs came later";
    EXPECT_EQ(Tap("tab2"), "-1 +2 ");
}

TEST_F(Tabs, NewTabsOpenWhereThePlayerWas) {
    Add(3);
    Tap("tab2");
    EXPECT_EQ(Reset(), "reset0 reset1 reset2 ");
    EXPECT_EQ(Add(2), "-1 +1 ") << "the last one, where there are fewer";
    Reset();
    EXPECT_EQ(Add(4), "-2 +2 ");
}

TEST_F(Tabs, APageThatFailsLocksNobodyIn) {
    Add(2);
    Pages[0]->Fails = true;
    WithLog log;
    EXPECT_EQ(Tap("tab1"), "-0 +1 ");
    EXPECT_NE(log.Logged.find("It cannot close"), std::string::npos);
}

struct TabsInAPopup : StartedGame {
    TabsInAPopup() : StartedGame("Tabs") {}
};

TEST_F(TabsInAPopup, ShowOnePageAtATime) {
    game.Tap("party");
    game.Seconds(0.5);
    auto seen = [&] {
        std::string names;
        for (auto* page : game.Find("pages").AllInChildren<TabPage>()) names += page->Name() + " ";
        return names;
    };
    EXPECT_EQ(seen(), "prizePage ");
    game.Tap("soundTab");
    EXPECT_EQ(seen(), "soundPage ");
}

}  // namespace
