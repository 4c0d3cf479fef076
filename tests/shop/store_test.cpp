#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/ui/Text.h"
#include "server/Database.h"
#include "shop/store/IAPService.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// A store whose answers the test gives.
class OtherStore : public Service, public virtual IStore {
 public:
    Map<std::string, StoreProduct> Products;
    PaymentState State = PaymentState::Unknown;
    std::vector<std::string> Asked;

    void Start(const std::vector<Shared<const ProductTemplate>>& products) override {
        for (auto& product : products)
            Products[product->ProductId] = {
                .Id = product->ProductId, .PriceText = "1 €", .TransactionId = "r"};
        OnStarted.Raise();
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

/// The real game on the real server, whose trial store allows payments after a second.
struct StoreTest : testing::Test, WithLog {
    Server server{{"--allow-after", "1"}};
    Game game{"Practised", server.Uri()};

    StoreTest() { WaitForStore(); }

    static IAPService& Purchases() { return GetService<IAPService>(); }
    static int Owned(const char* item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    static int Counted(const std::string& what) {
        return GetService<StatisticService>().GetStatisticAmount(what);
    }
    void WaitForStore() {
        ASSERT_TRUE(game.Until([] { return HasStarted() && Purchases().IAPInitialized(); }, 60));
        game.Seconds(1);
    }
    /// What the store's books say: how many of a product were paid for, and how many are not confirmed.
    int Paid(const std::string& product, const char* condition = "1") {
        server::Database database(server.File());
        server::Query query(
            database,
            "SELECT COUNT(*) FROM purchases WHERE product = ? AND paidFrom <= unixepoch() AND " +
                std::string(condition),
            product);
        query.Next();
        return static_cast<int>(query.Number(0));
    }
    std::string Title() {
        return game.TryFind("PopupStandard") ? game.Get<Text>("PopupStandard/title").Content() : "";
    }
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
        ASSERT_TRUE(game.Until([&] { return game.TryFind("TrialStoreSheet"); }));
        game.Seconds(0.5);
        game.Tap("TrialStoreSheet/" + choice);
        ASSERT_TRUE(game.Until([&] { return !Title().empty(); }));
        EXPECT_EQ(Title(), title);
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
    ASSERT_TRUE(game.Until([&] { return Owned("Diamond") == before + 100; }, 600));
    ASSERT_TRUE(game.Until([&] { return Counted("Purchased_") == 3; }));
    EXPECT_EQ(Counted("Purchased_diamonds_1"), 3);
    ASSERT_TRUE(game.Until([&] { return Paid("diamonds_1", "confirmed = 0") == 0; }));
    EXPECT_EQ(Paid("diamonds_1"), 3);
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
    EXPECT_EQ(failures, "diamonds_1 Unknown\n");
    EXPECT_EQ(Owned("Diamond"), before + 100);
    EXPECT_EQ(store.Asked, (std::vector<std::string>{"deliver", "confirm 3"}));
    EXPECT_EQ(Counted("Purchased_"), 0);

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

}  // namespace
