#include <boost/json.hpp>

#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/content/Content.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "merge/objects/MergeLineTemplate.h"
#include "support/StartedGame.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/adverts/IAdNetwork.h"
#include "ui/energy/PopupRefillEnergy.h"
#include "ui/HapticService.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/TarrowinMergeShopService.h"

using namespace game;

namespace {

/// A player with 30 energy, 250 coins and 100 diamonds at noon.
struct Shop : StartedGame {
    Shop() : StartedGame("Shop") {}

    /// What was gained and lost since the last call, such as "Energy +100 Diamond -20".
    std::string Changes() {
        std::string changes;
        for (auto& [item, last] : _amounts) {
            std::int32_t change = Owned(item) - std::exchange(last, Owned(item));
            if (change)
                changes +=
                    (changes.empty() ? "" : " ") + item + (change > 0 ? " +" : " ") + std::to_string(change);
        }
        return changes;
    }
    void Tap(std::string_view what, double seconds = 1) {
        game.Tap(what);
        game.Seconds(seconds);
    }
    bool IsOpen(std::string_view what) const { return game.TryFind(what) != nullptr; }
    std::string Refill() {
        Tap("refill");
        Tap("PopupRefillEnergy/priceButton");
        return Changes();
    }
    void OpenRefill() {
        Tap("refill");
        EXPECT_TRUE(game.Until([&] { return game.Get<Button>("videoButton").Interactable(); }));
    }
    std::string Watch() {
        OpenRefill();
        Tap("PopupRefillEnergy/videoButton", 4);
        EXPECT_FALSE(IsOpen("PopupRefillEnergy"));
        Tap("PopupStandard/actionButton");
        EXPECT_TRUE(IsOpen("FlyingIconEffect_V3")) << "it flies once nothing lies before its counter";
        return Changes();
    }
    bool IsVideoOffered() {
        Tap("refill");
        bool offered = IsOpen("PopupRefillEnergy/videoButton");
        Tap("PopupRefillEnergy/closeButton");
        return offered;
    }

 private:
    std::map<std::string, std::int32_t> _amounts{
        {"Coin", Owned("Coin")}, {"Diamond", Owned("Diamond")}, {"Energy", Owned("Energy")}};
};

TEST_F(Shop, RefillsBecomeDearerUntilMidnight) {
    EXPECT_EQ(Refill(), "Energy +100") << "the very first is free";
    EXPECT_EQ(Refill(), "Diamond -20 Energy +100");
    EXPECT_EQ(Refill(), "Diamond -40 Energy +100");
    game.Now = DateTime(2026, 1, 2);
    EXPECT_EQ(Refill(), "Diamond -10 Energy +100");
    EXPECT_EQ(Refill(), "Diamond -20 Energy +100");

    EXPECT_EQ(Refill(), "") << "10 diamonds are left";
    EXPECT_TRUE(IsOpen("PopupRefillEnergy") && IsOpen("PopupShop"));
    game.Now = DateTime(2026, 1, 3);
    Tap("PopupShop/closeButton");
    Tap("PopupRefillEnergy/priceButton");
    EXPECT_EQ(Changes(), "Diamond -10 Energy +100") << "also where it was open at midnight";
}

TEST_F(Shop, ThreeAdvertsADayGiveEnergy) {
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Watch(), "Energy +20");
    EXPECT_FALSE(IsVideoOffered());
    game.Now = DateTime(2026, 1, 2);
    EXPECT_TRUE(IsVideoOffered());
}

TEST_F(Shop, ClosingBeforeTheRewardComesLosesNothing) {
    auto& network = GetService<AdMediationService>().Need<IAdNetwork>();
    OpenRefill();
    Tap("PopupRefillEnergy/videoButton");
    game.Find("StandInAdvert").Destroy();
    network.OnClosed.Raise("ExtraEnergy");
    game.Get<PopupRefillEnergy>("PopupRefillEnergy").Close();
    game.Seconds(2);
    network.OnRewarded.Raise("ExtraEnergy");
    game.Seconds(1);
    EXPECT_EQ(Changes(), "Energy +20");
    EXPECT_FALSE(IsOpen("PopupRefillEnergy"));
    EXPECT_EQ(GetService<TarrowinMergeShopService>().GetVideoRechargeCounter(), 1);
}

TEST_F(Shop, WhoPaysSeesAdvertsOnlyWhenUsedToThem) {
    auto& statistics = GetService<StatisticService>();
    statistics.SetStatistic("Purchased_", 1);
    EXPECT_FALSE(IsVideoOffered());
    statistics.SetStatistic("Purchased_", 0);
    EXPECT_TRUE(IsVideoOffered());
    statistics.SetStatistic("Purchased_", 1);
    EXPECT_TRUE(IsVideoOffered());
}

TEST_F(Shop, WhoHasNeverBoughtARefillIsOfferedOneAtTheEnd) {
    auto& inventory = GetService<InventoryService>();
    inventory.DecreaseInventoryItemStackable("Energy", 29);
    EXPECT_FALSE(IsOpen("PopupRefillEnergy"));
    inventory.DecreaseInventoryItemStackable("Energy", 1);
    game.Seconds(1);
    Tap("PopupRefillEnergy/priceButton");
    EXPECT_EQ(Owned("Energy"), 100);
    inventory.DecreaseInventoryItemStackable("Energy", 100);
    EXPECT_FALSE(IsOpen("PopupRefillEnergy"));
}

TEST_F(Shop, TheDearestRefillStaysDear) {
    auto& shop = GetService<TarrowinMergeShopService>();
    for (int i = 0; i < 28; ++i) shop.IncreaseEnergyRecharge();
    EXPECT_EQ(shop.GetEnergyRechargePrice().ItemAmount, std::numeric_limits<std::int32_t>::max());
    for (int i = 0; i < 40; ++i) shop.IncreaseEnergyRecharge();
    EXPECT_EQ(shop.GetEnergyRechargePrice().ItemAmount, std::numeric_limits<std::int32_t>::max());
    Restart();
    EXPECT_EQ(GetService<TarrowinMergeShopService>().GetEnergyRechargePrice().ItemAmount,
              std::numeric_limits<std::int32_t>::max());
}

TEST_F(Shop, ThingsCostWhatTheySay) {
    for (auto& [name, text] : std::map<std::string, std::string>{
             {"cost", "1,250"}, {"gain", "+5"}, {"free", "Free"}, {"payable", "20"}, {"gift", "Free"}}) {
        EXPECT_EQ(game.Get<Text>(name + "/label").Content(), text);
        EXPECT_EQ(IsOpen(name + "/icon"), text != "Free");
    }
    for (auto& [name, changes] : std::map<std::string, std::string>{
             {"payable", "Coin +50 Diamond -20"}, {"gift", "Coin +50"}, {"dear", ""}}) {
        Tap(name);
        EXPECT_EQ(Changes(), changes) << name;
        EXPECT_EQ(IsOpen("PopupShop"), name == "dear");
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(0.5);
    }
    Tap("buy");
    Tap("PopupBuyItem/buttonBuy");
    EXPECT_EQ(Changes(), "Coin +50 Diamond -5");
    EXPECT_FALSE(IsOpen("PopupBuyItem"));

    auto colorOf = [&](const std::string& name) { return game.Get<Text>(name + "/label").Color(); };
    EXPECT_FALSE(colorOf("payable") == colorOf("dear"));
    for (int i = 0; i < 3; ++i) Tap("payable");
    EXPECT_TRUE(colorOf("payable") == colorOf("dear")) << "15 diamonds are left";
}

TEST_F(Shop, SeveralPricesArePaidTogetherOrNotAtAll) {
    auto& shop = GetService<TarrowinMergeShopService>();
    const std::vector<Price> tooMuch{{"Coin", 10}, {"Diamond", 60}, {"Diamond", 60}};
    EXPECT_FALSE(shop.Pay(tooMuch)) << "of 100 diamonds";
    EXPECT_EQ(Changes(), "");
    EXPECT_TRUE(shop.Pay({{"Coin", 10}, {"Diamond", 60}, {"Diamond", 40}, {"Pearl", 0}}));
    EXPECT_EQ(Changes(), "Coin -10 Diamond -100");
}

/// Whoever mistypes an item in a price or as the key of a counter reads it before anybody plays.
TEST_F(Shop, ContentNamesOnlyItemsThatThereAre) {
    struct : Links {
        std::shared_ptr<const Prefab> FindPrefab(std::string_view) override { return nullptr; }
        std::pair<std::shared_ptr<void>, const TypeTable*> FindAsset(const std::type_info&,
                                                                     std::string_view) override {
            return {};
        }
    } links;
    auto problems = [&](const std::string& item) {
        Problems found;
        JsonReader reader(found, &links);
        Price price;
        Map<ItemId, std::int32_t> counts;
        reader.Read(ParseJson(R"({"ItemIdentifier":")" + item + "\"}"), TableOf<Price>(), &price, "price");
        reader.Read(ParseJson("{\"" + item + "\":1}"), TableOf<Map<ItemId, std::int32_t>>(), &counts,
                    "counts");
        return found.size();
    };
    for (const char* known : {"Diamond", "EndlessEnergy", "merge_reward_plant_3"})
        EXPECT_EQ(problems(known), 0u);
    // The last two are things of the board, which a player can't own as such.
    for (const char* unknown : {"Enrgy", "merge_reward_plant_99", "plant_3", "Wood"}) {
        EXPECT_EQ(problems(unknown), 2u) << unknown;
    }
}

TEST_F(Shop, WhateverLiesOnTheBoardHasItsIcon) {
    for (auto& line : App::Content().All<MergeLineTemplate>())
        EXPECT_TRUE(Icons::GetSpriteForItem(line->Type)) << NameOf(line->Type);
    for (auto [identifier, picture] : {std::pair{"Coin", "UI/Coin"},
                                       {"coin", "MergeObjects/coin_1"},
                                       {"Endless_Energy", "UI/Endless_Energy"},
                                       {"SourceBoxRed", "MergeObjects/sourceboxred_1"}}) {
        EXPECT_EQ(Icons::GetSpriteForItem(identifier)->Name, picture);
    }
}

TEST_F(Shop, TheSettingSwitchesHapticsOff) {
    auto& haptics = GetService<HapticService>();
    auto trembles = [&] {
        Logged.clear();
        haptics.PlayHaptic(HapticService::AlpacaRunCollectClip);
        return !Logged.empty();
    };
    EXPECT_TRUE(trembles());
    const std::tuple<std::string, std::string, bool> settings[] = {{"Vibration", "false", false},
                                                                   {"Music", "true", false},
                                                                   {"Vibration", "1", true},
                                                                   {"Vibration", "True", false},
                                                                   {"Vibration", "true", true}};
    for (auto& [setting, value, expected] : settings) {
        haptics.OnSettingsUpdated(setting, value);
        EXPECT_EQ(trembles(), expected) << setting << " " << value;
    }
}

}  // namespace
