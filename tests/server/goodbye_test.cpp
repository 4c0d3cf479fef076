#include <gtest/gtest.h>

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

void WaitForStart(Game& game) { ASSERT_TRUE(game.Until(HasStarted)); }

TEST(GoodbyeTest, TheLastSaveOfAMinimisedGameReachesTheServer) {
    Server server;
    Game game("Practised", server.Uri());
    WaitForStart(game);
    game.Minimise();  // saves as well, so that the last save waits for this one's answer
    GetService<SaveService>().SetSaveData("LastWords",
                                          engine::Map<std::string, std::int32_t>{{"Good night", 1}});
    game.Quit();

    std::filesystem::remove(game.Folder() / "saveData.game");
    game.Restart();
    WaitForStart(game);
    EXPECT_TRUE(GetService<SaveService>().HasSaveData("LastWords"));
}

}  // namespace
