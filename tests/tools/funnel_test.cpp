#include <gtest/gtest.h>

#include <random>
#include <set>
#include <sstream>

#include "engine/app/Files.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "support/Folders.h"
#include "support/Game.h"
#include "tools/funnel/FunnelItem.h"
#include "tools/funnel/FunnelManager.h"
#include "tools/funnel/LineBetweenObjects.h"
#include "tools/statistics/PreviousConversionItem.h"

using namespace game;

namespace {

using Countries = std::set<std::string>;

const Countries Tier1{"DE", "US", "CA", "AU", "UK"};
bool IsOther(const std::string& country) { return !Tier1.contains(country); }
bool IsAny(const std::string&) { return true; }

/// The sample export, with its headers.
std::vector<std::vector<std::string>> ReadExport() {
    std::vector<std::vector<std::string>> rows;
    std::istringstream text(*ReadFile(BuildFolder() / "data/content/tools/sample_export.csv"));
    for (std::string line; std::getline(text, line);) {
        std::istringstream fields(line);
        auto& row = rows.emplace_back();
        for (std::string field; std::getline(fields, field, ',');) row.push_back(field);
    }
    return rows;
}

struct FunnelTest : testing::Test {
    Game game{"Funnel"};
    const std::vector<std::vector<std::string>> Export = ReadExport();

    FunnelTest() { WaitForPlan(); }
    void WaitForPlan() {
        EXPECT_TRUE(
            game.Until([] { return FunnelManager::Instance && !FunnelManager::Instance->Lines().empty(); }));
        game.Frames(3);
    }
    static const std::vector<Ref<FunnelItem>>& Boxes() { return FunnelManager::Instance->FunnelItems(); }
    FunnelItem& Box(const std::string& name) const { return game.Get<FunnelItem>(name); }

    static std::string TextIn(const FunnelItem& box, const char* name) {
        SceneObject* object = box.Object().Find(name);
        return object->ActiveInHierarchy() ? object->Need<Text>().Content() : "";
    }

    int Sum(const std::string& header, bool (*counts)(const std::string&)) const {
        const auto column = std::ranges::find(Export[0], header) - Export[0].begin();
        int sum = 0;
        for (std::size_t i = 1; i < Export.size(); ++i)
            if (counts(Export[i][0])) sum += std::stoi(Export[i][column]);
        return sum;
    }
    void ExpectNumbersOf(bool (*counts)(const std::string&)) const {
        for (auto& box : Boxes()) {
            const std::string header = "f_qs_" + box->Name() + " (Unique users)";
            if (box->Stage().Level == 1) continue;  // there from the start
            const int users = Sum(header, counts);
            EXPECT_EQ(box->Object().Find("installs")->Need<Text>().Content(), std::to_string(users));
            EXPECT_EQ(box->Object().Find("conversion")->Need<Text>().Content(),
                      PercentText(float(users) / float(Sum("Installs", counts))))
                << box->Name();
        }
    }
    static void ExpectLinesBetweenWhatShows() {
        for (auto& line : FunnelManager::Instance->Lines()) {
            const bool joins = line->From().Object().Active() && line->To().Object().Active();
            EXPECT_EQ(line->Object().Active(), joins) << line->From().Name() << " to " << line->To().Name();
            const Vector3 middle = (line->From().BottomAnchorPoint() + line->To().TopAnchorPoint()) / 2;
            if (joins) EXPECT_LT((line->Position() - middle).Length(), 0.01f);
        }
    }
};

FunnelItem* BoxAt(Vector2 place) {
    auto hits = App::Interface().HitsAt(place);
    return hits.empty() ? nullptr : hits[0].Object->GetInParents<FunnelItem>();
}

Vector2 InBox(const FunnelItem& box, Vector2 place) {
    const Vector3 world = App::Stage().InterfaceCamera()->ScreenToWorld(place);
    return box.Object().ToLocal(world).xy();
}

TEST_F(FunnelTest, ShowsWhereBoxesBelongWhateverAuthorsDo) {
    std::mt19937 random(39);
    auto upTo = [&](int count) { return static_cast<int>(random() % count); };
    auto somewhere = [&] { return Vector2{float(420 + upTo(640)), float(60 + upTo(2100))}; };
    auto isFirst = [](const std::string& country) { return country == "DE" || country == "US"; };
    const struct {
        const char* Toggle;
        bool (*Counts)(const std::string&);
    } filters[] = {{"tier1Toggle", [](const std::string& country) { return Tier1.contains(country); }},
                   {"rowToggle", IsOther},
                   {"allToggle", IsAny}};

    ExpectNumbersOf(isFirst);
    game.Tap("toggleAreaPanel");
    int dragged = 0;
    for (int step = 0; step < 60; ++step) {
        const Vector2 from = somewhere(), to = somewhere();
        switch (upTo(5)) {
            case 0:
                game.DragMiddle(from, to, 0.05);
                break;
            case 1:
                game.Wheel(from, float(upTo(9) - 4));
                break;
            case 2: {
                auto& objects = FunnelManager::Instance->BeautifyObjectData();
                game.Tap("areaSelectButtonFolder/" + (objects.begin() + upTo(int(objects.Count())))->first);
                break;
            }
            case 3: {
                auto& [toggle, counts] = filters[upTo(3)];
                game.Tap(toggle);
                ExpectNumbersOf(counts);
                break;
            }
            default: {
                FunnelItem* box = BoxAt(from);
                if (!box) break;
                const Vector2 grip = InBox(*box, from);
                game.Press(from);
                game.Move(to, 0.05);
                game.Wheel(to, 1);
                game.Frames();
                EXPECT_LT((InBox(*box, to) - grip).Length(), 0.5f) << box->Name();
                game.Lift();
                ++dragged;
            }
        }
        game.Frames();
        ExpectLinesBetweenWhatShows();
    }
    EXPECT_GT(dragged, 3);

    game.Tap("deselectAll");
    for (auto& box : Boxes()) EXPECT_FALSE(box->Object().Active());
    ExpectLinesBetweenWhatShows();
}

TEST_F(FunnelTest, EachBoxLiesBelowTheOneBeforeAndTellsItsEnergy) {
    const FunnelItem* above = nullptr;
    for (auto& box : Boxes()) {
        if (above && above->Identifier() == box->Identifier())
            EXPECT_GT(above->BottomAnchorPoint().y, box->TopAnchorPoint().y) << box->Name();
        above = box.Get();

        int energy = 0;
        for (auto& costs : box->Stage().BeautifyCosts) {
            for (auto& [thing, amount] : costs.BeautifySubCosts) {
                const std::size_t level = thing.find_last_of('_');  // "clay_5"; a coin has none
                if (level != thing.npos) energy += 1 << (std::stoi(thing.substr(level + 1)) - 1);
            }
        }
        const bool costs = !box->Stage().BeautifyCosts.empty();
        EXPECT_EQ(TextIn(*box, "totalEnergy"), costs ? std::to_string(energy) : "") << box->Name();
    }
}

TEST_F(FunnelTest, KeepsItsArrangementAndLeavesTheGameAlone) {
    const auto save = game.Folder() / "saveData.game";
    WriteFile(save, "a player's");
    FunnelItem& box = Box("Fountain_2");
    game.Drag(box.Object(), "700,300");
    const Vector3 place = box.Object().LocalPosition();
    game.Restart();
    WaitForPlan();
    EXPECT_LT((Box("Fountain_2").Object().LocalPosition() - place).Length(), 0.01f);
    EXPECT_EQ(ReadFile(save), "a player's");
    EXPECT_EQ(ReadFile(game.Folder() / "preferences.json").value_or("{}").find("Game_Begun"),
              std::string::npos);
}

TEST_F(FunnelTest, ABarIsFullWhereNobodyHadTheStageBefore) {
    auto& item = *Box("Fountain_3").Object().GetInChildren<PreviousConversionItem>();
    const struct {
        float Users, Before;
        const char* Text;
        float Fill;
    } cases[] = {{50, 200, "25.00 %", 0.25f}, {3, 2, "150.00 %", 1}, {1, 0, "Infinity", 1}, {0, 0, "NaN", 1}};
    for (auto& [users, before, text, fill] : cases) {
        item.Show(users / before, false);
        EXPECT_EQ(item.Object().Find("previousConversion")->Need<Text>().Content(), text);
        EXPECT_EQ(item.Object().Find("previousConversionBar")->Need<Image>().FillAmount(), fill) << text;
    }
}

}  // namespace
