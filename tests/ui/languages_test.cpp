#include <cstdlib>
#include <regex>
#include <set>
#include <sstream>

#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/localization/LocalizedText.h"
#include "engine/content/Content.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "engine/text/FontFaces.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "support/Folders.h"
#include "support/Reach.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// A way through some large screens: what is tapped, or held after "hold:", and "|" where the player closes
/// what is open.
struct Walk {
    const char *Name, *Scene, *Steps;
    friend std::ostream& operator<<(std::ostream& out, const Walk& walk) { return out << walk.Name; }
};
constexpr Walk Walks[] = {
    {"Park", "Practised",
     "settingsButton legalButton | avatar frameTab | levelButton | buttonNext | Energy | "
     "BeautifyDisplay/button |"},
    {"Board", "Storage", "buttonMerge 555,1147 buttonInfo | mergeInventoryButton |"},
    {"Shop", "Shop", "shop |"},
    {"Animals", "Animals", "buttonAnimal AnimalOverviewEntry |"},
    {"Rush", "Events", "buttonEvents MergeMadness | | buttonMerge"},
    {"Pass", "Events", "buttonEvents BattlePass | | BattlePassButton"},
    {"Looks", "Events", "buttonEvents SkinEvent | |"},
    {"Choice", "Looks", "hold:Fountain/looks"},
    {"Slots", "Events", "buttonEvents SlotMachine | | |"},
    {"Wheel", "Events", "buttonEvents WheelOfFortune | | |"},
    {"Race", "Runner", "race startButton offerTab albumTab leaderboardTab startTab boosterItemsInfo"},
    {"Terms", "TermsDialog", ""},
    {"Tutorial", "Tutorials", ""},
};

/// Where other texts than the one that the walk meets stand at other times.
constexpr struct {
    const char *Screen, *Text, *Table, *Keys;
    const char* Form = nullptr;  // of the table "MergeGrid", into which the text enters as a name
} Places[] = {
    {"PopupMergeInfo", "title", "MergeObjectNames", ".*"},
    {"infoWidget", "objectInfoHeaderText", "MergeObjectNames", ".*", "infobar_title"},
    {"PopupUpgradeBeautifyObject", "title", "Beautify", ".*"},
    {"tutorialSpeechBubble", "titleText", "Tutorial", "title_.*"},
    {"tutorialSpeechBubble", "descriptionText", "Tutorial", "description_.*"},
    {"Popup", "speechBubbleText", "Popup", "merge_madness_.*"},
    {"PopupBattlePassQuests", "questDescriptionText", "Events", "Pass.*_Description"},
    {"infoWidget", "objectInfoText", "MergeGrid", "(?!.*collectable).*_info.*"},
};

/// English, and each that has a folder in content/texts.
std::vector<std::string> Languages() {
    std::set<std::string> languages{"en"};
    for (auto& entry : std::filesystem::directory_iterator(BuildFolder() / "data/content/texts"))
        if (entry.is_directory()) languages.insert(entry.path().filename());
    return {languages.begin(), languages.end()};
}

/// Texts stay large enough to be read, and within their places. PICTURES names a folder for pictures of the
/// screens: `PICTURES=/tmp/look ./check HaveRoom/de`.
struct LanguagesTest : testing::TestWithParam<std::tuple<std::string, Walk>> {
    const std::string& Language = std::get<0>(GetParam());
    const Walk& Way = std::get<1>(GetParam());
    const char* Pictures = std::getenv("PICTURES");
    Game game{Way.Scene, "", Pictures ? 720 : 360};
    int Screens = 0;
    std::set<std::string> Checked;

    void Look(const std::string& step) {
        game.Seconds(1.5);
        if (Pictures) {
            const auto folder = std::filesystem::path(Pictures) / Language;
            std::filesystem::create_directories(folder);
            game.SavePicture(folder / (Way.Name + std::to_string(++Screens) + ".png"));
        }
        for (auto* text : App::World().Root().AllInChildren<Text>()) {
            static const std::regex Unfinished(R"(Translation missing|\$\w+\$|%\w+%)");
            EXPECT_FALSE(std::regex_search(text->Content(), Unfinished))
                << "after " << step << ": " << PathOf(text->Object()) << " \"" << text->Content() << "\"";
            CheckText(step, *text);
            CheckOthers(step, *text);
        }
    }
    void Hold(const std::string& thing) {
        game.Press(thing);
        game.Seconds(1.5);
        game.Lift();
    }
    void CheckOthers(const std::string& step, Text& text) {
        for (auto& [screen, name, table, keys, form] : Places) {
            if (text.Object().Name() != name || PathOf(text.Object()).find(screen) == std::string::npos)
                continue;
            const std::string shown = text.Content();
            for (auto& [key, english] : App::Content().Get<StringTable>(table)->Texts) {
                if (!std::regex_match(key, std::regex(keys))) continue;
                std::string other = Loca::Get(table, key);
                if (form) other = Loca::Filled(Loca::Get(LocaTable::MergeGrid, form), "%name%", other);
                text.SetMarkup(Loca::Filled(other, "%level%", "8"));
                CheckText(step, text);
            }
            text.SetMarkup(shown);
        }
    }
    void CheckText(const std::string& step, const Text& text) {
        constexpr float Readable = 28;
        const TextLayout& layout = text.Layout();
        const Vector2 room = text.Object().Area()->Size();
        if (layout.Letters.empty() || !Checked.insert(PathOf(text.Object()) + text.Content()).second) return;
        float smallest = 1000;
        for (auto& letter : layout.Letters) smallest = std::min(smallest, letter.Size);
        EXPECT_GE(smallest, Readable)
            << "after " << step << ": " << PathOf(text.Object()) << " \"" << text.Content() << "\"";
        for (auto& glyph : layout.Glyphs)
            EXPECT_TRUE(glyph.Id != 0 || glyph.Face == FontFaces::Emoji)
                << "no font has a letter of \"" << text.Content() << "\"";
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
        else if (step.starts_with("hold:"))
            Hold(step.substr(5));
        else
            game.Tap(step);
        Look(step);
    }
}

/// The same for what authors have written into prefabs, also where no walk leads. Each is laid out without
/// what fills it in the game.
struct WrittenTextsTest : LanguagesTest {
    static std::vector<std::string> Prefabs() {
        static const std::regex File(R"~("type": "Prefab".*"assets": \{\n)~"), Name(R"~(\n    "(\w+)": \{)~");
        std::vector<std::string> names;
        for (auto& file : std::filesystem::recursive_directory_iterator(BuildFolder() / "data/content")) {
            const std::string text = file.is_regular_file() ? *ReadFile(file.path()) : "";
            if (!std::regex_search(text, File)) continue;
            for (std::sregex_iterator found(text.begin(), text.end(), Name), end; found != end; ++found)
                names.push_back((*found)[1]);
        }
        return names;
    }
    static bool IsNeeded(Component& part) {
        return dynamic_cast<Area*>(&part) || dynamic_cast<Layout*>(&part) || dynamic_cast<Text*>(&part) ||
               dynamic_cast<LocalizedText*>(&part);
    }
};

TEST_P(WrittenTextsTest, HaveRoom) {
    GetService<LocalizationService>().SetLanguage(Language);
    ASSERT_TRUE(game.Until(HasStarted));
    for (auto& name : Prefabs()) {
        SceneObject& place = game.Find("popupCanvas").AddChild("place");
        place.Add<Area>().SetSize(ScreenSize);
        place.SetActive(false);
        Instantiate(App::Content().GetPrefab(name), place);
        for (auto* part : place.AllInChildren<Component>(true))
            if (!IsNeeded(*part)) part->Destroy();
        game.Frames();
        place.SetActive(true);
        Layout::ArrangeAll(place);
        for (auto* text : place.AllInChildren<Text>())
            if (text->Get<LocalizedText>()) CheckText(name, *text);
        place.Destroy();
    }
    EXPECT_GT(Checked.size(), 200u);
}

INSTANTIATE_TEST_SUITE_P(All, WrittenTextsTest,
                         testing::Combine(testing::ValuesIn(Languages()),
                                          testing::Values(Walk{"Written", "Practised", ""})),
                         [](auto& way) { return std::get<0>(way.param); });

INSTANTIATE_TEST_SUITE_P(All, LanguagesTest,
                         testing::Combine(testing::ValuesIn(Languages()), testing::ValuesIn(Walks)),
                         [](auto& way) {
                             return std::get<0>(way.param) + "_" + std::get<1>(way.param).Name;
                         });

}  // namespace
