#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/SpriteAnimationComponent.h"
#include "engine/content/Content.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "support/StartedGame.h"
#include "ui/widgets/BlurHelper.h"

using namespace game;

namespace {

struct HelpersTest : StartedGame {
    SceneObject& MakeHelpers() {
        return Instantiate(App::Content().GetPrefab("TrialHelpers"), App::World().Root());
    }
};

TEST_F(HelpersTest, SomeObjectsStayByChance) {
    std::set<std::size_t> counts;
    for (int i = 0; i < 30; ++i) {
        SceneObject& garden = *MakeHelpers().Find("garden");
        game.Frames();
        for (std::size_t flower = 0; flower < garden.ChildCount(); ++flower) {
            EXPECT_TRUE(garden.Child(flower).Active());
        }
        counts.insert(garden.ChildCount());
    }
    EXPECT_EQ(counts, (std::set<std::size_t>{2, 3}));
}

TEST_F(HelpersTest, SketchesOfTheAuthorsAreEmptied) {
    Logged.clear();
    SceneObject& sketch = *MakeHelpers().Find("sketch");
    game.Frames();
    EXPECT_FALSE(sketch.Active());
    EXPECT_EQ(sketch.ChildCount(), 0u);
    EXPECT_EQ(Logged, "") << "all helpers began without a complaint";
}

TEST_F(HelpersTest, AnObjectWaitsForItsStatisticAndThenStays) {
    auto isThere = [&] { return game.TryFind("cup") != nullptr; };
    MakeHelpers();
    GetService<StatisticService>().IncreaseStatistic("jump", 2);
    EXPECT_FALSE(isThere());
    GetService<StatisticService>().IncreaseStatistic("jump", 1);
    EXPECT_TRUE(isThere());
    game.Frames();
    GetService<StatisticService>().SetStatistic("jump", 0);
    EXPECT_TRUE(isThere());
}

TEST_F(HelpersTest, AFigureAnswersToWhatIsShownAndHidden) {
    SceneObject& helpers = MakeHelpers();
    SceneObject& cake = *helpers.Find("cake");
    SceneObject& figure = *helpers.Find("figure");
    auto shown = [&] { return figure.Get<SpriteRenderer>()->Sprite().Name(); };
    EXPECT_EQ(shown(), "Lock") << "it has a number to begin with";
    figure.Need<Animator>().SetInt("Mood", 1);
    figure.SetActive(false);
    figure.SetActive(true);
    EXPECT_EQ(shown(), "Coin") << "which is only for the beginning";
    for (auto* look : {"Heart", "Check", "Heart"}) {
        cake.SetActive(!cake.Active());
        EXPECT_EQ(shown(), look);
    }
    figure.Destroy();
    game.Frames();
    Logged.clear();
    cake.SetActive(false);
    EXPECT_EQ(Logged, "");
}

TEST_F(HelpersTest, SpritesFollowOneAnother) {
    SceneObject& film = *MakeHelpers().Find("film");
    auto& animation = *film.Get<SpriteAnimationComponent>();
    auto shown = [&] { return film.Get<SpriteRenderer>()->Sprite(); };
    EXPECT_EQ(animation.PlayAnimation("Shrink").Name, "");
    EXPECT_FALSE(animation.IsRunning());

    animation.PlayAnimation("Grow");
    game.Seconds(0.6);
    EXPECT_EQ(shown(), animation.Sprites()[2]);
    animation.PlayAnimation("Grow");
    game.Seconds(0.2);
    EXPECT_EQ(shown(), animation.Sprites()[3]) << "asking again changes nothing";
    game.Seconds(0.5);
    EXPECT_EQ(shown(), animation.Sprites()[3]) << "the last one stays";
    EXPECT_FALSE(animation.IsRunning());

    animation.UpdateSprites({});
    animation.Play();
    game.Seconds(0.5);
}

TEST_F(HelpersTest, TheScreenBlursAndIsSharpAgain) {
    SceneObject& helper = *MakeHelpers().Find("blurHelper");
    auto& blur = *helper.GetInChildren<ScreenBlur>(true);
    helper.Get<BlurHelper>()->StartBlur();
    game.Seconds(0.25);
    EXPECT_NEAR(blur.Weight(), 0.5, 0.05);
    helper.Get<BlurHelper>()->EndBlur();
    helper.Get<BlurHelper>()->StartBlur();
    game.Seconds(0.6);
    EXPECT_EQ(blur.Weight(), 1);
    helper.Get<BlurHelper>()->EndBlur();
    game.Seconds(0.6);
    EXPECT_FALSE(blur.TakesPart());
}

}  // namespace
