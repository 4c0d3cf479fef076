#include <regex>

#include "engine/content/Content.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "guilds/windows/GuildHistoryEntryViewModel.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

struct HistoryTest : StartedGame {
    /// What the chat says of a change, in plain words.
    std::string Told(const char* field, const char* value) {
        auto& line = Instantiate(App::Content().GetPrefab("GuildHistoryLine"), game.Find("popupCanvas"));
        line.Need<GuildHistoryEntryViewModel>().SetRecord(MakeShared<HistoryEntry>(
            HistoryEntry{.Action = GuildHistoryAction::UPDATE, .ActionInfoData = {"12", field, value}}));
        static const std::regex Marks(R"(<[^>]*>|[\\{}])");
        const std::string told =
            std::regex_replace(line.Find("textMessage")->Need<Text>().Content(), Marks, "");
        return told.substr(told.find('\n') + 1);
    }
};

TEST_F(HistoryTest, AChangeOfTheDoorSignIsToldOnce) {
    EXPECT_EQ(Told("newName", "The early birds"), "Name: The early birds");
    EXPECT_EQ(Told("newLang", "de"), "Language: de");
    EXPECT_EQ(Told("newLang", ""), "Language: All languages");
    EXPECT_EQ(Told("open", "True"), "Open to everybody: yes");
}

}  // namespace
