#include <cstdlib>
#include <set>
#include <sstream>

#include "core/localization/LocalizationService.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "support/Folders.h"
#include "support/Reach.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// A way through some large screens: what is tapped, and "|" where the player closes what is open.
struct Walk {
    const char *Name, *Scene, *Steps;
};
constexpr Walk Walks[] = {
    {"Park", "Practised",
     "settingsButton legalButton | avatar frameTab | levelButton | buttonNext | Energy |"},
    {"Board", "Storage", "buttonMerge"},
    {"Shop", "Shop", "shop |"},
    {"Animals", "Animals", "buttonAnimal AnimalOverviewEntry |"},
    {"Rush", "Events", "buttonEvents MergeMadness | |"},
    {"Pass", "Events", "buttonEvents BattlePass | | |"},
    {"Looks", "Events", "buttonEvents SkinEvent | |"},
    {"Slots", "Events", "buttonEvents SlotMachine | | |"},
    {"Wheel", "Events", "buttonEvents WheelOfFortune | | |"},
    {"Race", "Events", "buttonEvents AlpacaRun | | |"},
};

/// English, and each that has a folder in content/texts.
std::vector<std::string> Languages() {
    std::set<std::string> languages{"en"};
    for (auto& entry : std::filesystem::directory_iterator(BuildFolder() / "data/content/texts"))
        if (entry.is_directory()) languages.insert(entry.path().filename());
    return {languages.begin(), languages.end()};
}

/// Texts stay as large as they can be read, and within their places. With PICTURES=FOLDER it also leaves a
/// picture of each screen there, to be looked at: `PICTURES=/tmp/look ./check Languages`.
struct LanguagesTest : testing::TestWithParam<std::tuple<std::string, Walk>> {
    const std::string& Language = std::get<0>(GetParam());
    const Walk& Way = std::get<1>(GetParam());
    const char* Pictures = std::getenv("PICTURES");
    Game game{Way.Scene, "", Pictures ? 720 : 360};
    int Screens = 0;

    void Look(const std::string& step) {
        game.Seconds(1.5);
        for (auto* text : App::World().Root().AllInChildren<Text>()) CheckText(step, *text);
        if (!Pictures) return;
        const std::string number = std::to_string(++Screens);
        game.SavePicture(std::filesystem::path(Pictures) / Language / (Way.Name + number + ".png"));
    }
    static void CheckText(const std::string& step, const Text& text) {
        constexpr float Readable = 28;
        const TextLayout& layout = text.Layout();
        const Vector2 room = text.Object().Area()->Size();
        float smallest = 1000;
        for (auto& letter : layout.Letters) smallest = std::min(smallest, letter.Size);
        EXPECT_GE(smallest, Readable)
            << "after " << step << ": " << PathOf(text.Object()) << " \"" << text.Content() << "\"";
        EXPECT_TRUE(layout.Size.x <= room.x + 1 && layout.Size.y <= room.y + 1)
            << "after " << step << ": " << PathOf(text.Object()) << " \"" << text.Content() << "\" takes "
            << layout.Size.x << " x " << layout.Size.y << " of " << room.x << " x " << room.y;
    }
};

TEST_P(LanguagesTest, HaveRoom) {
    GetService<LocalizationService>().SetLanguage(Language);
    ASSERT_TRUE(game.Until(HasStarted));
    game.Seconds(2);
    Look("the start");
    std::istringstream steps(Way.Steps);
    for (std::string step; steps >> step;) {
        if (step == "|")
            GetService<PopupService>().CloseAllPopup();
        else
            game.Tap(step);
        Look(step);
    }
}

INSTANTIATE_TEST_SUITE_P(All, LanguagesTest,
                         testing::Combine(testing::ValuesIn(Languages()), testing::ValuesIn(Walks)),
                         [](auto& way) {
                             return std::get<0>(way.param) + "_" + std::get<1>(way.param).Name;
                         });

}  // namespace
