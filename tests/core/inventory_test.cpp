#include <limits>

#include "core/items/BeautifyItemStackable.h"
#include "core/items/Coin.h"
#include "core/items/CreditItem.h"
#include "core/items/EventInventoryItemStackable.h"
#include "core/items/InventoryService.h"
#include "core/items/Price.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/paint/Atlas.h"
#include "merge/rewards/GridObjectReward.h"
#include "support/StartedGame.h"

namespace game {

/// A single item, like a place in the storage of the board.
struct Shelf : InventoryItem {
    using InventoryItem::InventoryItem;
    std::string Content;
    BOOST_DESCRIBE_CLASS(Shelf, (InventoryItem), (Content), (), ())
};
REGISTER(Shelf);

namespace {

InventoryService& Inventory() { return GetService<InventoryService>(); }

template <class Call>
std::string ErrorOf(const Call& call) {
    try {
        call();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

struct InventoryTest : StartedGame {
    std::string Told;

    InventoryTest() {
        Inventory().OnInventoryItemChanged.Add(&Inventory(),
                                               [this](const InventoryItem& item, std::int32_t by) {
                                                   Told += item.Identifier + " " + std::to_string(by) + ", ";
                                               });
    }
};

TEST_F(InventoryTest, AStackBeginsWithTheFirstItemAndGrowsFromThen) {
    auto planks = MakeShared<BeautifyItemStackable>("plank", 5);
    Inventory().IncreaseInventoryItemStackable(planks, 3);
    EXPECT_EQ(Owned("plank"), 8) << "with what it holds";
    Inventory().IncreaseInventoryItemStackable(MakeShared<BeautifyItemStackable>("plank", 100), 3);
    EXPECT_EQ(planks->Amount, 11) << "the player's own stack grows";
    Inventory().IncreaseInventoryItemStackable("plank", 1);
    EXPECT_FALSE(Inventory().DecreaseInventoryItemStackable("plank", 13));
    EXPECT_TRUE(Inventory().DecreaseInventoryItemStackable("plank", 12));
    EXPECT_EQ(Told, "plank 3, plank 3, plank 1, plank -12, ");
    EXPECT_TRUE(Inventory().InventoryItemsStackable().Contains("plank")) << "an empty stack stays";

    Inventory().IncreaseInventoryItemStackable("plank", std::numeric_limits<std::int32_t>::max());
    Inventory().IncreaseInventoryItemStackable("plank", 1);
    EXPECT_EQ(Owned("plank"), std::numeric_limits<std::int32_t>::max());
}

TEST_F(InventoryTest, RefusesWhatMakesNoSense) {
    std::size_t stacks = Inventory().InventoryItemsStackable().Count();
    auto shelf = MakeShared<Shelf>("shelf_1");
    Inventory().AddInventoryItem(shelf);
    Inventory().AddInventoryItem(MakeShared<Shelf>("shelf_1"));
    EXPECT_EQ(ErrorOf([&] { Inventory().AddInventoryItem(shelf); }),
              "Inventory Service: Item already exists. ");
    Inventory().RemoveInventoryItem(shelf);
    EXPECT_EQ(ErrorOf([&] { Inventory().RemoveInventoryItem(shelf); }),
              "Inventory Service: Item not exists. ");
    EXPECT_EQ(ErrorOf([] { Inventory().AddInventoryItemStackable(MakeShared<Coin>()); }),
              "Inventory Service: Item already added. Use IncreaseInventoryItemStackable or "
              "DecreaseInventoryItemStackable instead. ");
    EXPECT_EQ(ErrorOf([] { Inventory().IncreaseInventoryItemStackable("Fox", 1); }),
              "Inventory Service: Item not found | Fox | Use AddInventoryItemStackable instead. ");
    EXPECT_EQ(ErrorOf([] { Inventory().DecreaseInventoryItemStackable("Fox", 1); }),
              "Inventory Service: Item not found | Fox");
    EXPECT_EQ(Owned("Fox"), 0);
    EXPECT_EQ(Inventory().InventoryItemsStackable().Count(), stacks);
}

TEST_F(InventoryTest, CreditsBecomeItemsOfTheirClass) {
    for (int i = 0; i < 2; ++i) {
        CreditItem("Coin", 5);
        CreditItem("merge_reward_plant_3", 1);
        CreditItem("BeautifyXp", 2);
        CreditEventItem("FoxCoin", 4);
    }
    Inventory().AddInventoryItem(MakeShared<Shelf>("shelf_1"));
    Restart();
    EXPECT_EQ(Owned("Coin"), 10);
    EXPECT_EQ(Inventory().GetInventoryItems<Coin>().size(), 1u);
    EXPECT_EQ(Inventory().GetInventoryItems<GridObjectReward>().at(0)->MergeObjectTemplateId, "plant_3");
    EXPECT_EQ(Inventory().GetInventoryItems<BeautifyItemStackable>().at(0)->Amount, 4);
    EXPECT_EQ(Inventory().GetInventoryItems<EventInventoryItemStackable>().at(0)->Amount, 8);
    EXPECT_EQ(Inventory().GetInventoryItems<Shelf>().at(0)->Identifier, "shelf_1");
    EXPECT_TRUE(Inventory().GetInventoryItems<InventoryItemStackable>().empty()) << "of exactly that class";
    for (
        const char* tag :
        {R"("Coin":{"$type":"Services.Shop.Items.Coin, Game","Identifier":"Coin","Amount":10})",
         R"("$type":"Brisvane.Service.Event.EventInventoryItemStackable, com.brisvane.eventservice.runtime")",
         R"("$type":"GridObjectReward, Game")", R"({"$type":"Shelf, Game")"}) {
        EXPECT_NE(SaveText().find(tag), std::string::npos) << tag << "\n" << SaveText();
    }
}

TEST_F(InventoryTest, ItemsOfAnotherVersionAreKept) {
    CreditItem("Before", 1);
    CreditItem("Pearl", 5);
    CreditItem("After", 1);
    Inventory().AddInventoryItem(MakeShared<Shelf>("shelf_1"));
    RestartWith(R"("Pearl":{"$type":"BeautifyItemStackable, Game")",
                R"("Nothing":null,"Pearl":{"$type":"Sea.Pearl, Game","Shine":[1.5,{"a":null}])");
    EXPECT_NE(Logged.find("is no known class"), std::string::npos);
    CreditItem("Pearl", 2);
    EXPECT_EQ(Owned("Pearl"), 7) << "it still counts";
    EXPECT_EQ(Owned("Nothing"), 0);

    RestartWith(R"("$type":"Shelf, Game")", R"("$type":"Sea.Shelf, Game","Depth":3)");
    game.Quit();
    std::string text = SaveText();
    std::size_t pearl = text.find(
        R"("Pearl":{"$type":"Sea.Pearl, Game","Shine":[1.5E0,{"a":null}],"Identifier":"Pearl","Amount":7})");
    EXPECT_NE(pearl, std::string::npos) << text;
    EXPECT_LT(text.find("\"Before\""), pearl);
    EXPECT_GT(text.find("\"After\""), pearl);
    EXPECT_NE(text.find(R"({"$type":"Sea.Shelf, Game","Depth":3,"Identifier":"shelf_1","Content":""})"),
              std::string::npos)
        << text;
}

TEST_F(InventoryTest, APricesIconComesFromContentOnly) {
    EXPECT_EQ(ToJson(Price{"Diamond", 5, App::Atlas().Find("UI/Diamond"), true}),
              R"({"ItemIdentifier":"Diamond","ItemAmount":5,"IsGain":true})");
}

}  // namespace
}  // namespace game
