#include <limits>

#include "core/items/CreditItem.h"
#include "engine/content/Content.h"
#include "engine/motion/Animator.h"
#include "engine/paint/Atlas.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/rewards/RewardEntry.h"
#include "story/CharacterEntry.h"
#include "story/StoryCharacter.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/EventRewardEntry.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct Rewards : StartedGame {
    Rewards() : StartedGame("Rewards") {}

    void Open(std::vector<EventItem> rewards) const {
        GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = std::move(rewards)});
    }
    /// The amounts that have been revealed so far.
    std::string Seen() const {
        std::string amounts;
        for (auto* entry : game.Find("rewardEntryParent").AllInChildren<EventRewardEntry>()) {
            for (auto* amount : entry->Object().AllInChildren<Text>()) amounts += amount->Content() + " ";
        }
        return amounts;
    }
    bool IsOpen() const { return GetService<PopupService>().IsAnyPopupOpen(); }
    /// Whether a tap on the button has closed it.
    bool Closes() {
        game.Tap("closeButton");
        game.Seconds(0.3);
        return !IsOpen();
    }
};

TEST_F(Rewards, EachKindComesOnceWithItsSumOneAfterAnother) {
    constexpr std::int32_t most = std::numeric_limits<std::int32_t>::max();
    Open({{"Coin", 100}, {"Diamond", 5}, {"Coin", 50}, {"Energy", most}, {"Energy", 1}});
    const std::pair<double, std::string> moments[] = {
        {0.45, ""}, {0.55, "150x "}, {0.7, "150x 5x "}, {0.85, "150x 5x 2,147,483,647x "}};
    double now = 0;
    for (auto& [moment, seen] : moments) {
        game.Seconds(moment - now);
        now = moment;
        EXPECT_EQ(Seen(), seen) << "at " << moment;
    }
    EXPECT_EQ(game.Get<Image>("rewardImage").Sprite()->Name, "UI/Coin");
    EXPECT_FALSE(Closes()) << "before the last one has been seen";
    EXPECT_TRUE(Closes());
}

TEST_F(Rewards, AnyNumberOfThemFitsTheScreen) {
    for (int count : {0, 1, 4, 12, 40}) {
        SCOPED_TRACE(count);
        std::vector<EventItem> rewards;
        for (int i = 0; i < count; ++i) rewards.push_back({std::to_string(i), 1'000'000});
        Open(rewards);
        game.Seconds(0.6 + 0.15 * count);
        Rect panel = game.Find("PopupEventReward/panel").Area()->Bounds();
        EXPECT_LT(panel.height, 2100);
        for (auto* entry : game.Find("rewardEntryParent").AllInChildren<EventRewardEntry>()) {
            Vector3 middle =
                game.Find("PopupEventReward/panel").ToLocal(entry->Object().Area()->WorldCenter());
            EXPECT_TRUE(panel.Contains(middle.xy()));
        }
        EXPECT_TRUE(Closes());
    }
}

TEST_F(Rewards, TheLastPopupLeavesTheCanvasesToWhoHidesThem) {
    auto hidden = [] { return GetService<UIService>().GetInactiveCanvasNames().size(); };
    GetService<UIService>().HideAll({CanvasName::Popup});
    std::size_t before = hidden();
    Open({});
    Open({});
    game.Seconds(0.6);
    game.Get<PopupEventReward>("PopupEventReward").Close();
    game.Seconds(0.3);
    EXPECT_EQ(hidden(), before);
    EXPECT_TRUE(Closes());
    EXPECT_EQ(hidden(), before);
    GetService<UIService>().ShowAll();
    EXPECT_EQ(hidden(), 0);
}

TEST_F(Rewards, OnlyWhatIsForTheBoardIsExplained) {
    CreditItem("merge_reward_plant_3", 1);
    auto& entry = Instantiate(App::Content().GetPrefab<RewardEntry>("RewardEntry"), game.Find("buttons"));
    const std::pair<std::string, bool> cases[] = {
        {"Coin", false}, {"merge_reward_plant_3", true}, {"merge_reward_never_had", false}};
    for (auto& [identifier, explained] : cases) {
        entry.Setup({identifier, 5, App::Atlas().Find("UI/Coin")});
        EXPECT_EQ(game.TryFind("infoButton") != nullptr, explained) << identifier;
    }
    EXPECT_EQ(game.Get<Text>("amount").Content(), "x5");
}

TEST_F(Rewards, ACharacterLivesOrIsAPortrait) {
    auto& entry =
        Instantiate(App::Content().GetPrefab<CharacterEntry>("CharacterEntry"), game.Find("buttons"));
    auto momo = App::Content().Get<StoryCharacter>("Momo");
    auto farmer = App::Content().Get<StoryCharacter>("TrialFarmer");
    auto figures = [&] { return entry.Object().AllInChildren<Animator>(); };

    entry.Setup(*momo, StoryCharacterAnimation::Happy, true);
    entry.Setup(*momo, StoryCharacterAnimation::Love, true);
    game.Frames();
    ASSERT_EQ(figures().size(), 1);
    EXPECT_EQ(figures()[0]->Get<Image>()->Sprite().Name(), "momo_love");
    EXPECT_EQ(game.Get<Text>("characterNameText").Content(), "Momo");

    entry.Setup(*farmer, StoryCharacterAnimation::Happy, false);
    EXPECT_TRUE(figures().empty());
    EXPECT_EQ(game.Get<Image>("spriteImage").Sprite().Name(), "Farmer");
    EXPECT_FALSE(game.TryFind("characterNameText"));
}

}  // namespace
