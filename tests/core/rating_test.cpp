#include "app/rating/AppRatingService.h"
#include "app/rating/PopupRating.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// The game asks on the fourth day in the park, and then on every thirtieth.
struct Rating : StartedGame {
    AppRatingService& Service() const { return GetService<AppRatingService>(); }
    std::int32_t Diamonds() const {
        return GetService<InventoryService>().GetInventoryItemStackableAmount("Diamond");
    }
    void Begin(std::int32_t day) {
        GetService<StatisticService>().SetStatistic("OpenTarrowin", day);
        game.Seconds(1.2);  // a game that has just started settles first
    }
    /// Whether the popup has opened; closes it again.
    bool Asks(std::int32_t day) {
        Begin(day);
        if (!game.TryFind("PopupRating")) return false;
        game.Tap("PopupRating/closeButton");
        game.Seconds(0.5);
        return true;
    }
    int Stars() const {
        int stars = 0;
        for (char star = '1'; star <= '5'; ++star) {
            stars += game.TryFind(std::string("star") + star + "/full") != nullptr;
        }
        return stars;
    }
};

TEST_F(Rating, AsksWhenThePlayerHasComeFarEnoughAndLaterAgain) {
    GetService<StatisticService>().SetStatistic("TicketBooth", 1);  // opens the park, which counts its days
    for (auto [day, asks] : {std::pair(3, false), {4, true}, {5, false}, {34, false}, {33, false}}) {
        EXPECT_EQ(Asks(day), asks) << day << ": once in the first game";
    }
    Restart(TimeSpan::FromHours(24));
    game.Seconds(1.2);
    EXPECT_TRUE(game.TryFind("PopupRating")) << "the 34th day has begun while the game was closed";
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(0.5);
    for (auto [day, asks] : {std::pair(33, false), {34, true}, {35, false}, {64, true}, {4, true}}) {
        EXPECT_EQ(Asks(day), asks) << day;
    }
    Service().Reviews.Status = 1;
    EXPECT_FALSE(Asks(94)) << "the store would not show a review";
    Service().Reviews.Status = 0;
    EXPECT_TRUE(Asks(94));
}

TEST_F(Rating, WaitsForPopups) {
    game.Tap("settingsButton");
    Begin(4);
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupRating"));
    GetService<PopupService>().CloseAllPopup();
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupRating"); }, 1));
}

TEST_F(Rating, StarsAreTappedOrSlid) {
    Begin(4);
    EXPECT_EQ(Stars(), 3);
    EXPECT_EQ(game.Get<Image>("rewardIcon").Sprite().Name(), "Diamond");
    EXPECT_FALSE(game.Get<Button>("rateButton").Interactable()) << "the player has not chosen";
    game.Tap("star3");
    EXPECT_TRUE(game.Get<Button>("rateButton").Interactable());
    for (int star : {1, 5, 2, 4, 3}) {
        game.Tap("star" + std::to_string(star));
        EXPECT_EQ(Stars(), star);
    }
    game.Drag("star2", "star5");
    EXPECT_EQ(Stars(), 5);
    game.Drag("star2", "30,1170");
    EXPECT_EQ(Stars(), 1) << "who slides on beyond the first star means that";
}

TEST_F(Rating, PaysOnceWhenThePlayerComesBack) {
    const std::int32_t before = Diamonds();
    Begin(4);
    game.SetFocused(false);
    game.SetFocused(true);
    EXPECT_TRUE(game.TryFind("PopupRating")) << "the player has not rated yet";
    game.Tap("star4");
    game.Tap("rateButton");
    EXPECT_EQ(Service().Reviews.Reviews, 1);
    game.Tap(game.PlaceOf("PopupRating/closeButton"));  // in a hurry
    game.Seconds(0.5);
    EXPECT_TRUE(game.TryFind("PopupRating")) << "the player is away";
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("PopupRating"));
    game.Seconds(2);
    EXPECT_EQ(Diamonds(), before + 20);

    Restart();
    EXPECT_FALSE(Asks(34)) << "never again";
    Service().StartReview();
    EXPECT_EQ(Service().Reviews.Reviews, 1) << "a button may lead there at any time, without the popup";
    GetService<PopupService>().OpenPopup<PopupRating>();
    game.Seconds(0.5);
    game.Tap("star3");
    game.Tap("rateButton");
    game.SetFocused(false);
    game.Seconds(3);
    EXPECT_TRUE(game.TryFind("PopupRating")) << "a browser has come to the front";
    game.SetFocused(true);
    game.Seconds(0.5);
    EXPECT_NE(Logged.find("[Browser] This is no address"), std::string::npos)
        << "few stars lead to the support, which has none yet: " << Logged;
    EXPECT_FALSE(game.TryFind("PopupRating"));
    EXPECT_EQ(Diamonds(), before + 20);
}

}  // namespace
