#include "core/GameManager.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "merge/StartedBoard.h"
#include "support/Pictures.h"

using namespace game;

namespace {

/// A player who looks on.
struct RestTest : StartedBoard {
    int Pictures(int seconds) { return PicturesIn(game, seconds); }
};

TEST_F(RestTest, AGameThatNobodyTouchesDrawsLittle) {
    TakeAllOff();
    Put("source_plant_3", {3, 4});
    Put("wood_1", {5, 6});
    for (int i = 0; i < 200; ++i) game.Frame(0.3);  // until hints have become rare
    int sparkling = Pictures(5);
    EXPECT_GT(sparkling, 5 * 8) << "its sparkles are seen";
    EXPECT_LE(sparkling, 5 * 21);

    // Whatever the player does is seen at once.
    Vector2 place = PlaceOf({5, 6});
    App::Pointer().Press(place);
    game.Frames();
    App::Pointer().Move(place += {-60, 0});
    game.Seconds(0.5);
    for (int i = 0; i < 30; ++i) {
        App::Pointer().Move(place += {-5, 0});
        game.Frames();
        EXPECT_TRUE(App::Stage().DrawChanges());
    }
    game.Lift();

    GameManager::Instance->StartGameState(GameState::Beautify);
    game.Seconds(5);
    EXPECT_LE(Pictures(12), 12 * 25) << "markers hop and animals peep out now and then";
    for (auto* moving : {"displayCanvas", "burrows"}) game.Find(moving).SetActive(false);
    EXPECT_LE(Pictures(10), 1) << "nobody sees the board from the park";
}

TEST_F(RestTest, WhoeverWaitsForAWishHopsNowAndThen) {
    TakeAllOff();
    Put("plant_5", {3, 4});
    ASSERT_TRUE(game.Until([&] { return game.TryFind("buttonSubmit"); }));
    for (int i = 0; i < 200; ++i) game.Frame(0.3);  // until hints have become rare
    const int pictures = Pictures(7);
    EXPECT_GT(pictures, 7 * 20);
    EXPECT_LE(pictures, 7 * 45);
}

}  // namespace
