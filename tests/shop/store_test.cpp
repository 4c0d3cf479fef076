#include "core/save/SaveService.h"
#include "engine/base/Contains.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "events/spin/wheel/EventWheelOfFortune.h"
#include "events/spin/wheel/PopupWheelOfFortune.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "server/Database.h"
#include "shop/StoreTest.h"
#include "story/scenes/CutsceneData.h"
#include "trials/EventSwitches.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// A store whose answers the test gives.
class OtherStore : public Service, public virtual IStore {
 public:
    Map<std::string, StoreProduct> Products;
    PaymentState State = PaymentState::Unknown;
    bool BeginsLate = false;
    std::vector<std::string> Asked;

    void Start(const std::vector<Shared<const ProductTemplate>>& products) override {
        for (auto& product : products)
            Products[product->ProductId] = {
                .Id = product->ProductId, .PriceText = "1 €", .TransactionId = "r"};
        if (!BeginsLate) OnStarted.Raise();
    }
    const StoreProduct* Find(const std::string& productId) const override { return Products.Find(productId); }
    PaymentState StateOf(const std::string&) const override { return State; }
    void Deliver() override { Asked.push_back("deliver"); }
    void Buy(const std::string& productId) override { Asked.push_back("buy " + productId); }
    void Confirm(const StoreProduct& purchase) override {
        Asked.push_back("confirm " + purchase.TransactionId);
    }

 private:
    BOOST_DESCRIBE_CLASS(OtherStore, (Service), (), (), ())
};

TEST_F(StoreTest, TheSheetShowsAllThatCanHappenToAPayment) {
    EXPECT_EQ(Purchases().GetProductForId("diamonds_4")->PriceText, "$9.99");
    struct Case {
        std::string Choice, Title;
        int Diamonds;
    };
    const Case cases[] = {{"refuseButton", "That did not work", 0},
                          {"closeButton", "That did not work", 0},
                          {"payButton", "Thank you!", 100},
                          {"payButton", "Thank you!", 100},
                          {"askButton", "Almost there", 0}};
    for (auto& [choice, title, diamonds] : cases) {
        SCOPED_TRACE(choice);
        const int before = Owned("Diamond");
        Purchases().PurchaseProduct("diamonds_1");
        Purchases().PurchaseProduct("diamonds_1");  // a second tap
        Choose(choice);
        EXPECT_TRUE(game.Until([&, title = title] { return Title() == title; })) << Title();
        game.Seconds(1);
        EXPECT_FALSE(game.TryFind("TrialStoreSheet") || game.TryFind("PopupPaymentInProgress"));
        EXPECT_EQ(Owned("Diamond") - before, diamonds);
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(0.5);
    }
    // Nothing else can be bought until the payment is allowed; then it arrives by itself.
    const int before = Owned("Diamond");
    Purchases().PurchaseProduct("diamonds_2");
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("TrialStoreSheet"));
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(0.5);
    ScreenClaim run(&Purchases(), {.HoldsAll = true});
    Allow();
    ASSERT_TRUE(game.Until([&] { return Owned("Diamond") == before + 100; }, 20));
    ASSERT_TRUE(game.Until([&] { return Counted("Purchased_") == 3; }));
    game.Seconds(1);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen()) << "it would end the run";
    run = {};
    EXPECT_TRUE(game.Until([&] { return Title() == "Thank you!"; }));
    EXPECT_EQ(Counted("Purchased_diamonds_1"), 3);
    ASSERT_TRUE(game.Until([&] { return Bought(server, "diamonds_1", "confirmed = 0") == 0; }));
    EXPECT_EQ(Bought(server, "diamonds_1"), 3);

    game.Quit();
    server::Database database(server.File());
    server::Query receipts(database, "SELECT receipt FROM purchases");
    while (receipts.Next()) {
        EXPECT_EQ(Logged.find(receipts.Text(0)), std::string::npos);
        EXPECT_EQ(ReadSave(game.Folder() / "saveData.game").find(receipts.Text(0)), std::string::npos);
    }
}

/// Where nobody gives what was bought, or the game knows no such product, it stays with the store.
TEST_F(StoreTest, OnlyWhatThePlayerHasIsConfirmed) {
    auto& store = game.Find("trialStore").Add<OtherStore>();
    Purchases().SellThrough(store);
    std::string failures;
    Purchases().OnPurchaseFail.Add(&store, [&](const IAPService::Product& product, const StoreProduct*,
                                               PurchaseFailureReason reason, const std::string&) {
        failures += product->ProductId + " " + std::string(NameOf(reason)) + "\n";
    });
    auto deliver = [&](const char* product, const char* receipt) {
        store.OnPurchased.Raise({.Id = product, .TransactionId = receipt});
        game.Seconds(3);
    };
    deliver("sold_in_a_later_version", "1");
    deliver("park_castle_of_nobody", "2");
    EXPECT_EQ(store.Asked, std::vector<std::string>{"deliver"});
    EXPECT_EQ(failures, "");

    // The server knows of no payment in this store: the player keeps the goods, and reads of a failure. The
    // store loses the confirmation, and delivers once more.
    const int before = Owned("Diamond");
    for (int i = 0; i < 2; ++i) deliver("diamonds_1", "3");
    EXPECT_EQ(failures, "diamonds_1 SignatureInvalid\n");
    EXPECT_EQ(Owned("Diamond"), before + 100);
    EXPECT_EQ(store.Asked, (std::vector<std::string>{"deliver", "confirm 3", "confirm 3"}));
    EXPECT_EQ(Counted("Purchased_"), 0);

    // It is bought again meanwhile. The store hands over the last one first, perhaps more than once: the
    // player is asked for one more payment, and for none after having paid.
    for (auto [isPaid, payments] : {std::pair(false, 2), {true, 1}}) {
        store.Asked.clear();
        auto asked = [&] { return std::ranges::count(store.Asked, "buy diamonds_1"); };
        Purchases().PurchaseProduct("diamonds_1");
        ASSERT_TRUE(game.Until([&] { return asked() == 1; }, 20));
        for (int i = 0; i < 2; ++i) store.OnPurchased.Raise({.Id = "diamonds_1", .TransactionId = "3"});
        if (isPaid) store.OnPurchased.Raise({.Id = "diamonds_1", .TransactionId = "3b"});
        game.Seconds(0.5);
        for (const char* receipt : {"3", "3b"})
            store.OnConfirmed.Raise({.Id = "diamonds_1", .TransactionId = receipt});
        game.Seconds(1);
        EXPECT_EQ(asked(), payments);
        if (!isPaid)
            store.OnPurchaseFailed.Raise({.Id = "diamonds_1"}, PurchaseFailureReason::UserCancelled, "");
    }

    // Who has paid outside the game gets it on coming back.
    store.Asked.clear();
    game.Minimise();
    game.Restore();
    game.Seconds(1);
    EXPECT_EQ(store.Asked.back(), "deliver");

    // What became of a payment that somebody had to allow is found out before the next one.
    store.OnDeferred.Raise({.Id = "diamonds_1", .TransactionId = "4"});
    for (auto [state, asked] : {std::pair(PaymentState::Deferred, false), {PaymentState::Cancelled, true}}) {
        store.State = state;
        store.Asked.clear();
        Purchases().PurchaseProduct("diamonds_2");
        game.Seconds(1);
        EXPECT_EQ(!store.Asked.empty(), asked);
    }
    store.OnPurchaseFailed.Raise({.Id = "diamonds_2"}, PurchaseFailureReason::UserCancelled, "");
}

TEST_F(StoreTest, WhoSellsMayTakeAMomentToGive) {
    auto& store = game.Find("trialStore").Add<OtherStore>();
    Purchases().SellThrough(store);
    const_cast<ProductTemplate&>(*Purchases().GetProductTemplate("diamonds_1")).AutoCreditPayout = false;
    int asked = 0;
    Callback<> answer;
    Purchases().OnPurchasePendingPayout.Add(
        &store, [&](const IAPService::Product&, const StoreProduct&, const Callback<>& given) {
            ++asked;
            answer = given;
        });
    for (auto [seconds, isInTime] : {std::pair(2, true), {4, false}}) {
        SCOPED_TRACE(seconds);
        store.Asked.clear();
        asked = 0;
        const StoreProduct purchase{.Id = "diamonds_1", .TransactionId = std::to_string(seconds)};
        for (int i = 0; i < 2; ++i) store.OnPurchased.Raise(purchase);
        game.Seconds(seconds);
        if (isInTime) answer();
        game.Seconds(1);
        EXPECT_EQ(asked, 1) << "nobody gives it twice";
        EXPECT_EQ(Contains(store.Asked, "confirm " + purchase.TransactionId), isInTime);
    }
}

/// Earlier versions did not say which purchases a save has.
TEST_F(StoreTest, AnUpdateGivesNothingTwice) {
    const int before = Owned("Diamond");
    Purchases().PurchaseProduct("diamonds_1");
    Choose("payButton");
    ASSERT_TRUE(game.Until([&] { return Bought(server, "diamonds_1", "confirmed = 1") == 1; }));
    game.Quit();
    const auto file = game.Folder() / "saveData.game";
    std::string save = ReadSave(file);
    for (const std::string member : {"\"CreditedPurchases\"", "\"HasAllReceipts\""})
        save.replace(save.find(member), member.size(), "\"NotYetThere\"");
    WriteFile(file, save);
    server::Database(server.File()).Run("DELETE FROM saves");
    for (int i = 0; i < 2; ++i) {
        game.Restart();
        WaitForStore();
        EXPECT_EQ(Owned("Diamond"), before + 100);
    }
}

struct MoneyForTurns : StoreTest {
    MoneyForTurns() : StoreTest("Events") {}

    void BringWheel() {
        GetService<PopupService>().CloseAllPopup();
        GetService<EventSwitches>().Offer("WheelOfFortune");
        game.Seconds(1);
        GetService<PopupService>().CloseAllPopup();
        ASSERT_TRUE(
            game.Until([] { return GetService<PopupService>().CheckPopupOpen<PopupWheelOfFortune>(); }));
    }
    void TakeWheelAway() {
        GetService<EventSwitches>().End("WheelOfFortune");
        for (int i = 0; i < 3; ++i) game.Seconds(1), GetService<PopupService>().CloseAllPopup();
    }
};

TEST_F(MoneyForTurns, BuysSomeThatWaitForAMachineAndOutlastIt) {
    auto& wheel = *GetService<EventService>().GetEventOfType<EventWheelOfFortune>();
    wheel.BuyExtraTurns();
    Choose("payButton");
    ASSERT_TRUE(game.Until([&] { return !Title().empty(); }));
    BringWheel();
    const int free = wheel.CurrentTemplate().FreeTurns;
    EXPECT_EQ(wheel.TurnsLeft(SpinKind::Normal), free + 250);
    ASSERT_TRUE(wheel.StartSpin(SpinKind::Normal, 10));
    EXPECT_EQ(Owned("ExtraTurn"), 240 + free);
    TakeWheelAway();
    BringWheel();
    EXPECT_EQ(wheel.TurnsLeft(SpinKind::Normal), 240 + 2 * free);
}

struct MoneyInThePark : StoreTest {
    MoneyInThePark() : StoreTest("Premium") {}

    void Travel(BiomeType biome) {
        GetService<BiomeService>().StartBiomeChange(biome);
        ASSERT_TRUE(game.Until([&] {
            return GetService<BiomeService>().BiomeType() == biome && !game.TryFind("loadingScreen");
        }));
    }
};

TEST_F(MoneyInThePark, BuysACastleThatArrivesWhereverThePlayerIs) {
    auto& park = GetService<BeautifyService>();
    game.Seconds(2);
    park.OnBeautifyPreview.Raise(*park.FindObject("Castle"));
    game.Seconds(8);  // until the last of its buttons is there
    EXPECT_EQ(game.Get<Text>("buyButtonIAP/label").Content(), "$3.99");
    for (auto* choice : {"refuseButton", "askButton"}) {
        game.Tap("buyButtonIAP");
        Choose(choice);
        ASSERT_TRUE(game.Until([&] { return !Title().empty(); }));
        game.Seconds(0.5);
        game.Tap("PopupStandard/actionButton");
        game.Seconds(0.5);
    }
    game.Tap("PopupBeautifyObjectPreview/closeButton");
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupBeautifyObjectPreview"));
    Travel(BiomeType::Savannah);
    Allow();
    ASSERT_TRUE(game.Until([] { return Counted("Preview_Buy_Castle") == 1; }, 20));
    Travel(BiomeType::Starter);
    ASSERT_TRUE(game.Until([&] { return park.VisualLevelOf("Castle") == 2; }));
}

TEST_F(MoneyInThePark, IsTakenAsSoonAsTheStoreIsThere) {
    auto& store = game.Find("trialStore").Add<OtherStore>();
    store.BeginsLate = true;
    Purchases().SellThrough(store);
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyPreview.Raise(*park.FindObject("Castle"));
    game.Seconds(8);
    EXPECT_FALSE(game.Get<Button>("buyButtonIAP").Interactable());
    store.OnStarted.Raise();
    game.Seconds(1.1);
    EXPECT_TRUE(game.Get<Button>("buyButtonIAP").Interactable());
    EXPECT_EQ(game.Get<Text>("buyButtonIAP/label").Content(), "1 €");
}

TEST_F(MoneyInThePark, BuildsNothingBehindTheNoticesOfThePayment) {
    auto& park = GetService<BeautifyService>();
    game.Seconds(2);
    auto buy = [&](const char* object, const char* choice) {
        park.OnBeautifyPreview.Raise(*park.FindObject(object));
        game.Seconds(8);
        game.Tap("buyButtonIAP");
        Choose(choice);
    };
    auto readThanks = [&](const char* object) {
        ASSERT_TRUE(game.Until([&] { return Title() == "Thank you!"; }, 20));
        game.Seconds(6);
        EXPECT_EQ(park.VisualLevelOf(object), 1);
        game.Tap("PopupStandard/actionButton");
        game.Seconds(0.5);
    };
    buy("Castle", "payButton");
    readThanks("Castle");
    EXPECT_TRUE(game.Find("effectCanvas").GetInChildren<FlyingSparkleEffect>()) << "the energy";
    ASSERT_TRUE(game.Until([&] { return park.VisualLevelOf("Castle") == 2; }));

    buy("DragonNest", "askButton");
    ASSERT_TRUE(game.Until([&] { return !Title().empty(); }));
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    Allow();
    readThanks("DragonNest");
    ASSERT_TRUE(game.Until([&] { return park.VisualLevelOf("DragonNest") == 2; }));
}

}  // namespace
