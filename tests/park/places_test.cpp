#include <gtest/gtest.h>

#include "engine/app/Files.h"
#include "programs/places/PlaceTable.h"
#include "support/Folders.h"

namespace {

/// A place with an old bench that becomes a new one, as its stages say.
std::string Bench(const std::string& stages, const std::string& others = "") {
    return R"({ "Ground": "Ground_Starter", "Objects": { "Bench": { "Name": "Bench", "Stages": [)" + stages +
           "] }" + others + " } }";
}

/// A flower bed that is sold, for a price that it needs.
std::string Bed(const std::string& price, const std::string& stage) {
    return R"(, "Bed": { "Name": "Bed", "Preview": { "Name": "Bed", "Icon": "🌷", "Show": "Shine",
        "After": { "merge": 9 }, "Brings": { "A tulip": "🌷" })" +
           (price.empty() ? "" : ", " + price) +
           R"( }, "Stages": [{ "Picture": "bench.svg" }, { "Picture": "bench.svg")" + stage + " }] }";
}

TEST(PlacesTest, TheBuildNamesWhatIsWrongWithAPlace) {
    const std::string first = R"({ "Picture": "bench.svg" }, )";
    const struct {
        std::string Table, Problem;
    } cases[] = {
        {Bench(first + R"({ "Coins": 20 }, { "Wishes": { "Greta": { "clay_3": 1 } } })"), ""},
        {Bench(first + R"({ "Coins": 20, "Wishes": { "Greta": { "clay_3": 1 } } })"),
         ": Bench.Stages[1]: needs either Coins or Wishes"},
        {Bench(first + "{}"), ": Bench.Stages[1]: needs either Coins or Wishes"},
        {Bench(R"({ "Picture": "bench.svg", "Coins": 20 }, { "Coins": 20 })"),
         ": Bench.Stages[0]: the first one is there from the start: it costs nothing, waits for "
         "nothing and gives nothing"},
        {Bench(first + R"({ "Coins": 20 }, { "Coins": 20, "Picture": "bench.svg" })"),
         ": Bench.Stages[2]: a Picture can't follow on a stage without one"},
        {Bench(first + R"({ "Coins": 20, "Picture": "chair.svg" })"), ": there is no drawing \"chair.svg\""},
        {Bench(first + R"({ "Coins": 20, "After": { "Fountain": 2 } })"),
         ": Bench.Stages[1]: After: there is no \"Fountain\""},
        {Bench(first + R"({ "Coins": 20, "After": { "Bench": 3 } })"),
         ": Bench.Stages[1]: After: Bench is never built to stage 3"},
        {Bench(first + R"({ "Coins": 20, "After": { "Bench": 2 } })"),
         ": Bench.Stages[1]: never opens, since what it waits for waits for it"},
        {Bench(first + R"({ "Coins": 20, "Paths": [[1, 2]] })"),
         ": Bench.Stages[1]: a path needs four numbers: its first cell, and how many cells it has each way"},
        {Bench(
             first +
             R"({ "Wishes": { "Greta": { "clay_3": 1 } }, "Counts": { "merge": { "Amount": 9, "Icon": "UI/Merge" } } })"),
         ": Bench.Stages[1]: Counts go with Coins: quests pay for Wishes"},
        {Bench(first + R"({ "Coins": 20 })", Bed(R"("Costs": { "Diamond": 9 })", "")), ""},
        {Bench(first + R"({ "Coins": 20, "After": { "Bed": 2 } })", Bed(R"("Costs": { "Diamond": 9 })", "")),
         ": Bench.Stages[1]: never opens for players who buy nothing, since it waits for what has a Preview"},
        {Bench(first + R"({ "Coins": 20 })", Bed("", "")), ": Bed.Preview: needs Costs or Adverts"},
        {Bench(first + R"({ "Coins": 20 })", Bed(R"("Adverts": 1)", R"(, "Coins": 20)")),
         ": Bed.Stages[1]: is built when the object is bought, so it has a Picture, but no price and nothing "
         "to wait for"},
        {Bench(first + R"({ "Coins": 20, "HideDisplay": true, "AutoFinish": true })"),
         ": Bench.Stages[1]: with HideDisplay there is nothing to tap, so it needs AutoFinish, and for Coins "
         "AutoUpgrade"},
        {Bench(
             first +
             R"({ "Wishes": { "Greta": { "clay_3": 1 } }, "HideDisplay": true, "AutoFinish": true, "ShowInHUD": false })"),
         ": Bench.Stages[1]: with HideDisplay and without ShowInHUD there is nowhere to bring its Wishes"},
        {Bench(first + R"({ "Wishes": { "Greta": { "clay_3": 1 } }, "AutoUpgrade": true })"),
         ": Bench.Stages[1]: AutoUpgrade goes with Coins: quests pay for Wishes"},
        {R"({ "Objects": { "Bench": { "Name": "Bench", "Stages": [)" + first +
             R"({ "Coins": 20 }], "Looks": [{ "Name": "Frost", "Event": true, "Show": "Shine" }] } } })",
         ": Bench: Frost has a Show, which is only seen if it Costs something or PutsItselfOn, and without "
         "an Event"},
        {R"({ "Objects": { "Bench": { "Name": "Bench", "Stages": [)" + first +
             R"({ "Coins": 20, "AfterLooks": { "Bench": 1 } }], "Looks": [{ "Name": "Frost", "Costs": { "Coin": 9 } }] } } })",
         ": Bench.Stages[1]: never opens, since what it waits for waits for it"},
        {R"({ "Visitors": { "Walks": [{ "After": "Pond", "Cells": [[0, 0], [1, 0]] }] } })",
         ": Visitors.Walks: After: there is no \"Pond\" in this place"},
        {Bench(first + R"({ "Coins": 20, "Colour": "red" })"),
         ".Objects.Bench.Stages[1].Colour: StageRow has no such member"},
    };
    const auto folder = FreshFolder();
    for (auto* drawing : {"bench.svg", "building_site.svg"})
        engine::WriteFile(folder / drawing, R"(<svg width="100" height="60"></svg>)");
    const auto table = folder / "Corner.json";
    for (auto& [text, problem] : cases) {
        engine::WriteFile(table, text);
        engine::Problems problems;
        MakePlaces({table}, folder, problems);
        EXPECT_EQ(problems, problem.empty() ? engine::Problems{} : engine::Problems{table.string() + problem})
            << text;
    }
}

}  // namespace
