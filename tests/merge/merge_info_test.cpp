#include <gtest/gtest.h>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/popups/MergeObjectPreviewViewModel.h"
#include "merge/popups/PopupMergeInfo.h"
#include "merge/StartedBoard.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

struct MergeInfoTest : StartedBoard {
    void Open(const std::string& identifier) {
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(0.5);
        GetService<PopupService>().OpenPopup<PopupMergeInfo>({.MergeObjectToOpen = Kind(identifier)});
        game.Seconds(0.5);
    }
    SceneObject& Tile(std::size_t place) const { return game.Find("containerMergeObjects").Child(place); }
    std::string Read(std::string_view text) const { return game.Get<Text>(text).Content(); }

    /// What a row shows: "(plant_1) ? ?", with the framed one in brackets. Empty when the row is hidden.
    std::string Shown(const std::string& row) const {
        std::string shown;
        SceneObject* tiles = game.TryFind(row);
        for (std::size_t i = 0; tiles && i < tiles->ChildCount(); ++i) {
            SceneObject& tile = tiles->Child(i);
            if (!tile.Active()) continue;
            SceneObject* frame = tile.Find("frame");
            std::string name = tile.Find("secret")->Active() ? "?" : NameOf(tile);
            shown += (shown.empty() ? "" : " ") + (frame && frame->Active() ? "(" + name + ")" : name);
        }
        return shown;
    }
    static std::string NameOf(const SceneObject& tile) {
        auto& sprite = tile.Find("objectIcon")->Need<Image>().Sprite();
        for (auto& line : Board().Lines().All()) {
            for (auto& kind : line->Objects) {
                if (kind->Sprite == sprite) return kind->Identifier();
            }
        }
        return "none";
    }
};

TEST_F(MergeInfoTest, ShowsTheLineAndWhereAThingComesFrom) {
    Board().SetSeen(*Kind("source_plant_3"));
    Open("plant_3");
    EXPECT_TRUE(Board().IsSeen(*Kind("plant_3")));
    EXPECT_EQ(Shown("containerMergeObjects"), "plant_1 ? (plant_3) ? plant_5 ? ? ?")
        << "somebody wishes for a plant_5 from the first moment on";
    EXPECT_EQ(Read("panel/title"), "Potted tree");
    EXPECT_EQ(Read("descriptionText"), "~ Level 3 ~");
    EXPECT_EQ(Read("produces/heading"), "Comes from");
    EXPECT_EQ(Shown("produces/tiles"), "source_plant_2 source_plant_3 ? ?") << "the first one lies there";
    EXPECT_EQ(Shown("nextLevelProduces/tiles"), "");

    auto tap = [&](std::size_t place) {
        game.Tap(Tile(place));
        game.Seconds(0.3);
    };
    tap(1);
    EXPECT_EQ(Read("panel/title"), "Potted tree") << "a secret was told";
    tap(0);
    EXPECT_EQ(Read("panel/title"), "Seed");
    EXPECT_EQ(Read("descriptionText"), "~ Level 1 ~");
    EXPECT_EQ(Shown("containerMergeObjects"), "(plant_1) ? plant_3 ? plant_5 ? ? ?");
}

TEST_F(MergeInfoTest, ShowsWhatASourceGivesAndWhatTheNextLevelAdds) {
    struct Case {
        std::string Kind, Heading, Next;
        bool HasChances;
    };
    // The first level only merges into a source, and the last has no next one.
    for (auto& [kind, heading, next, hasChances] : {
             Case{"source_love_1", "Comes from", "love_1 diamond_1 source_love_1 source_dog_1", false},
             Case{"source_love_2", "Gives", "?", true}, Case{"source_love_4", "Gives", "", true},
             Case{"source_boxgreen_1", "Gives 10 in all", "", true},
             Case{"source_boxred_1", "Gives 6 in all", "", false},  // a surprise
         }) {
        Open(kind);
        EXPECT_EQ(Read("produces/heading"), heading) << kind;
        EXPECT_EQ(Shown("nextLevelProduces/tiles"), next) << kind;
        int percent = 0;
        for (Text* chance : game.Find("produces/tiles").AllInChildren<Text>()) {
            if (chance->Content().ends_with('%')) percent += std::stoi(chance->Content());
        }
        EXPECT_EQ(percent, hasChances ? 100 : 0) << kind;
    }
    Open("source_love_2");
    SceneObject& tile = game.Find("produces/tiles").Child(0);
    for (auto [chance, text] : {std::pair(0.25f, "25%"), {0.205f, "20.5%"}, {0.0205f, "2.05%"}}) {
        tile.Need<MergeObjectPreviewViewModel>().Setup({Kind("love_1"), chance, true});
        EXPECT_EQ(tile.Find("chance/text")->Need<Text>().Content(), text);
    }
}

TEST(MergeInfo, OpensFromARewardAndLiesAboveIt) {
    Game game("Tabs");
    game.Until(HasStarted);
    game.Tap("party");
    game.Seconds(1);
    game.Tap("tree/infoButton");
    game.Seconds(1);
    EXPECT_EQ(game.Get<Text>("PopupMergeInfo/panel/title").Content(), "Apple blossom");
    game.Tap("PopupMergeInfo/closeButton");
    EXPECT_TRUE(game.Until([&] { return !game.TryFind("PopupMergeInfo"); }));
    EXPECT_TRUE(game.TryFind("tree/infoButton"));
}

}  // namespace
