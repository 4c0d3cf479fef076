#include "app/rating/PopupRating.h"
#include "engine/draw/ScreenBlur.h"
#include "engine/scene/World.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "support/Story.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// What clears the screen, and what brings the interface back. Things happen by the words of a sentence.
struct CanvasesTest : StartedGame {
    CanvasesTest() : StartedGame("TrialEvents") {
        GetService<BeautifyService>().StartBeautify();
        game.Seconds(1);
    }

    Ref<BasePopup> Popup;

    void Happen(const std::string& what) {
        auto& park = GetService<BeautifyService>();
        auto build = [&](bool starts, const char* name) {
            auto& object = game.Get<BeautifyObject>(name);
            starts ? park.StartBuild(object) : park.EndBuild(object);
        };
        const std::map<std::string, std::function<void()>> words = {
            {"cutscene", PlayScene},
            {"/cutscene", EndScene},
            {"story", TellStory},
            {"/story", EndStory},
            {"fountain", [&] { build(true, "fountain"); }},
            {"/fountain", [&] { build(false, "fountain"); }},
            {"path", [&] { build(true, "path"); }},
            {"/path", [&] { build(false, "path"); }},
            {"preview", [&] { park.StartPreview(); }},
            {"/preview", [&] { park.EndPreview(); }},
            {"popup", [&] { Popup = GetService<PopupService>().OpenPopup<PopupStandard>(); }},
            {"rating", [&] { Popup = GetService<PopupService>().OpenPopup<PopupRating>(); }},
            {"/popup", [&] { Popup->CloseAtOnce(); }},
        };
        words.at(what)();
        game.Frames();
    }
    /// All canvases, none, or only that of the popups.
    std::string Shown() const {
        auto& ui = GetService<UIService>();
        if (ui.GetInactiveCanvasNames().empty()) return "all";
        if (ui.GetActiveCanvasNames().empty()) return "none";
        return ui.GetActiveCanvasNames() == Canvases{CanvasName::Popup} ? "popups" : "some";
    }
};

TEST_F(CanvasesTest, TheInterfaceMakesRoomAndComesBack) {
    const std::pair<std::string, std::string> cases[] = {
        {"cutscene /cutscene", "none all"},
        {"story /story", "popups all"},
        {"preview /preview", "popups all"},
        {"fountain /fountain", "none all"},
        {"path /path", "all all"},
        {"cutscene story /cutscene /story", "none popups popups all"},
        {"story cutscene /story /cutscene", "popups popups none all"},
        {"story fountain /fountain /story", "popups none popups all"},
        {"fountain cutscene /cutscene /fountain", "none none none all"},
        {"cutscene fountain /fountain /cutscene", "none none none all"},
        {"fountain rating /fountain /popup", "none some some all"},
        {"popup cutscene /cutscene /popup", "all none popups all"},
        {"popup fountain /fountain /popup", "all none popups all"},
        {"rating story /popup /story", "some some popups all"},
        {"rating cutscene /popup /cutscene", "some none none all"},
        {"rating fountain /popup /fountain", "some none none all"},
        {"popup cutscene /cutscene story /popup /story", "all none popups popups popups all"},
    };
    for (auto& [happens, expected] : cases) {
        SCOPED_TRACE(happens);
        std::istringstream words(happens);
        std::string shown;
        for (std::string word; words >> word;) {
            Happen(word);
            shown += (shown.empty() ? "" : " ") + Shown();
        }
        EXPECT_EQ(shown, expected);
    }
}

TEST_F(CanvasesTest, AStoryBlursWhatLiesBehind) {
    Happen("story");
    game.Seconds(0.6);
    EXPECT_EQ(game.Get<ScreenBlur>("screenBlur").Weight(), 1);
    Happen("/story");
    game.Seconds(0.6);
    EXPECT_FALSE(game.TryFind("screenBlur"));
}

}  // namespace
