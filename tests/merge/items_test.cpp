#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "merge/objects/MergeLineTemplate.h"
#include "merge/objects/SourceMergeObjectTemplate.h"
#include "programs/MergeLineTable.h"
#include "support/Game.h"

using namespace game;

namespace {

TEST(ItemsTest, TheBuildNamesWhatIsWrongWithAMergeLine) {
    const std::string glove = R"("Glove": { "Levels": { "Wool": "🧶", "Socks": "🧦" } }, )";
    auto source = [&](const std::string& members) {
        return glove + R"("SourceToolGlove": { "Levels": { "Vest": "🦺", "Van": "🚐" }, "Source": { )" +
               members + "} }";
    };
    auto bolt = [](const std::string& exceptions) {
        return R"("Tool": { "Levels": { "Bolt": "🔩" }, "Exceptions": { )" + exceptions + " } }";
    };
    const struct {
        std::string Lines, Problem;
    } cases[] = {
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_1": 60, "glove_2": 40 }])"), ""},
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_1": 60, "glove_2": 30 }])"),
         "SourceToolGlove.Source.Gives[0]: the chances add up to 90, not to 100"},
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_2": 40, "glove_1": 60 }])"),
         "SourceToolGlove.Source.Gives[0]: the first glove must be glove_1, or it gives nothing else"},
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_3": 100 }])"),
         "SourceToolGlove.Source.Gives[0]: there is no \"glove_3\""},
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_1": 110, "glove_2": -10 }])"),
         "SourceToolGlove.Source.Gives[0].glove_2: a chance needs 0.01 at least"},
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_1": 99.75, "glove_2?": 0.25 }])"), ""},
        {source(R"("RestMinutes": 5, "Gives": [{ "glove_1": 99.5, "glove_2?": 0.25 }])"),
         "SourceToolGlove.Source.Gives[0]: the chances add up to 99.75, not to 100"},
        {source(R"("RestMinutes": 5)"),
         "SourceToolGlove.Source.Gives: needs a list for each level that gives something"},
        {source(R"("Gives": [{ "glove_1": 100 }])"),
         "SourceToolGlove.Source.RestMinutes: needs 0.1 at least"},
        {source(R"("RestMinutes": 5, "Cycles": 0, "Gives": [{ "glove_1": 100 }])"),
         "SourceToolGlove.Source.Cycles: needs 1 at least, or -1 for a source that stays for ever"},
        {glove + R"("SourceBoxRed": { "Levels": { "Chest": "🧰" }, "Source": {
             "Cycles": 1, "Gives": [{ "glove_1": 60, "glove_2": 40 }] } })",
         "SourceBoxRed.Source.Gives[0]: needs a currency, or it has nothing for who knows none of the rest"},
        {R"("Gloves": { "Levels": { "Wool": "🧶" } })", "Gloves: there is no such ItemType"},
        {R"("Glove": { "Levels": { "Wool": "🧶" }, "Price": 3 })",
         "Glove.Price: LineRow has no such member"},
        {R"("Glove": { "Levels": { "Wool": "🧶", "Socks": "🧶" } })",
         "Glove.Levels.Socks: 🧶 shows another thing already"},
        {R"("Coin": { "Levels": { "Coin": "🪙", "Purse": "👛" }, "Collect": [5] })",
         "Coin.Collect: needs an amount for each level"},
        {R"("SourceDog": { "Levels": { "Bowl": "🥣" } })",
         "SourceDog: lines whose names begin with \"Source\" have a Source, and no others"},
        {glove + R"("Tool": { "Identifier": "glove", "Levels": { "Bolt": "🔩" } })",
         "Tool.Identifier: another line has the same"},
        {bolt(R"("tool_1": { "SellPrice": ["Diamond", 2], "Mergeable": false })"), ""},
        {bolt(R"("tool_2": { "ShopPrice": 5 })"), "Tool.Exceptions.tool_2: the line has no such thing"},
        {bolt(R"("tool_1": { "ShopPrice": 0 })"), "Tool.Exceptions.tool_1.ShopPrice: needs 1 at least"},
        {bolt(R"("tool_1": { "Energy": 2 })"), "Tool.Exceptions.tool_1: a tap on it gives nothing"},
    };
    for (auto& [lines, problem] : cases) {
        Problems problems;
        MakeMergeLines("{" + lines + "}", "lines.json", problems);
        EXPECT_EQ(problems, problem.empty() ? Problems{} : Problems{"lines.json: " + problem}) << lines;
    }
}

TEST(ItemsTest, SingleThingsMayDifferFromTheirLine) {
    Problems problems;
    std::string made;
    const std::string lines = R"({
        "Glove": { "Levels": { "Wool": "🧶", "Socks": "🧦" }, "Exceptions": { "glove_2": {
            "Mergeable": false, "AlwaysStored": true, "ShopPrice": 40, "QuestReward": 500,
            "SellPrice": ["Diamond", 2] } } },
        "SourceToolGlove": { "Levels": { "Vest": "🦺", "Van": "🚐" },
            "Source": { "RestMinutes": 5, "Gives": [{ "glove_1?": 100 }] },
            "Exceptions": { "source_toolglove_2": {
                "Energy": 3, "Taps": 7, "RestMinutes": 1.5, "Cycles": 2, "StartsResting": true,
                "OpenMinutes": 1, "Wishes": false } } } })";
    for (auto& file : MakeMergeLines(lines, "lines.json", problems)) made += file.Text;
    EXPECT_EQ(problems, Problems{});
    for (auto* thing :
         {R"("Mergeable":false,"HasInfiniteInventorySlot":true,"ShopPriceAmount":40,)"
          R"("CoinQuestReward":500,"SellPrice":{"ItemIdentifier":"Diamond","ItemAmount":2,)",
          R"("ShowChance":false}],"SpawnObjectCapacity":7,"SpawnObjectCooldown":90,)"
          R"("SpawnObjectCycles":2,"HasStartCooldown":true,)"
          R"("OpenNeeded":true,"OpenCooldown":60,"MergeEnergyCosts":3,"ExcludeCoinQuest":true)"})
        EXPECT_NE(made.find(thing), std::string::npos) << thing << " is not in " << made;
}

TEST(ItemsTest, HoldWhatTheRestOfTheGameCountsOn) {
    Game game("Items");
    int opened = 0, resting = 0, ending = 0;
    for (auto& line : App::Content().All<MergeLineTemplate>()) {
        ASSERT_FALSE(line->Objects.empty());
        for (int level = 1; auto& object : line->Objects) {
            EXPECT_EQ(object->Level, level++) << object->Identifier();
            EXPECT_EQ(object->Type, line->Type) << object->Identifier();
            EXPECT_GT(object->ShopPriceAmount, 0) << object->Identifier() << " would be free in a bubble";
            auto* source = dynamic_cast<const SourceMergeObjectTemplate*>(&*object);
            if (!source) continue;
            double sum = 0;
            for (auto& chance : source->ObjectSpawnProbabilities) sum += chance.Probability;
            EXPECT_NEAR(sum, 1, 1e-5) << object->Identifier();
            opened += source->OpenNeeded;
            resting += source->HasStartCooldown;
            ending += source->SpawnObjectCycles > 0;
        }
    }
    EXPECT_GT(opened, 0);
    EXPECT_GT(resting, 0);
    EXPECT_GT(ending, 0);
    // Old saves and quests give these.
    for (auto* identifier : {"source_dog_4", "source_chicken&wolf_4", "source_boxred_1"})
        EXPECT_NO_THROW(App::Content().Get<SourceMergeObjectTemplate>(identifier)) << identifier;
}

}  // namespace
