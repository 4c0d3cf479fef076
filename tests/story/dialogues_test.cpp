#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/describe/NameOf.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "merge/objects/MergeObjectTemplate.h"
#include "merge/StartedBoard.h"
#include "park/data/BeautifyObjectData.h"
#include "quests/missions/CalendarMissionData.h"
#include "quests/special/SpecialQuestData.h"
#include "quests/tutorial/TutorialService.h"
#include "story/dialogues/BaseStoryPopup.h"
#include "story/dialogues/DialoguePartView.h"
#include "story/StoryService.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// They begin with the first scene, with merges and with a step of the missions.
constexpr const char *Gate = "BehindTheGate", *Passing = "JustPassing", *Sign = "TheSign";

struct Dialogues : StartedGame {
    explicit Dialogues(std::string scene = "Stories") : StartedGame(std::move(scene)) { game.Seconds(1); }

    static StoryService& Stories() { return GetService<StoryService>(); }
    static void Count(const std::string& name, std::int32_t amount) {
        GetService<StatisticService>().SetStatistic(name, amount);
    }
    static std::int32_t TimesSeen(const std::string& dialogue) {
        return GetService<StatisticService>().GetStatisticAmount("Story_" + dialogue);
    }
    static BaseStoryPopup* Popup() { return App::World().Root().GetInChildren<BaseStoryPopup>(); }
    /// Which dialogue is on the screen.
    std::string Shown() {
        game.Seconds(1.3);  // it comes after a moment, and answers after another
        auto* popup = Popup();
        return popup ? popup->Data().StoryDialogue->Name() : "";
    }
    std::string SkipShown() {
        std::string shown = Shown();
        if (!shown.empty()) game.Tap("skipButton");
        return shown;
    }
    void OpenMessage() { GetService<PopupService>().OpenPopup<PopupStandard>(); }
    void CloseAll() {
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(0.3);
    }
    void ExpectNothingHeld() {
        EXPECT_FALSE(Stories().StoryActive());
        EXPECT_TRUE(GetService<PopupGate>().IsOpen());
    }
};

/// The text of the line that came last.
const Text& LatestText(Game& game) {
    if (auto* box = game.TryFind("descriptionText")) return box->Need<Text>();
    return *game.Find("dialoguePartParent")
                .AllInChildren<DialoguePartView>()
                .back()
                ->Object()
                .GetInChildren<Text>();
}

/// How far a text begins below the upper edge of its box.
float BelowTop(const Text& text) {
    const SceneObject& box =
        *text.Object().GetInParents<BaseStoryPopup>()->Object().Find("stage/contentParent");
    const Area& words = *text.Object().Area();
    return box.Area()->Bounds().Top() - box.ToLocal(text.Object().ToWorld({0, words.Bounds().Top()})).y;
}

TEST_F(Dialogues, EachCanBePlayedToItsLastLineAndIsNeverSeenAgain) {
    EXPECT_GE(Stories().StoryDialogues().Count(), 25u);
    for (auto& [identifier, dialogue] : Stories().StoryDialogues()) {
        SCOPED_TRACE(identifier);
        Stories().TriggerStory(identifier);
        ASSERT_EQ(Shown(), identifier);
        const bool isBubbles = dialogue->DialogueType == StoryDialogueType::Single;
        for (std::size_t i = 0; i < dialogue->DialogueParts.size(); ++i) {
            if (i > 0) game.Tap("540,400");
            game.Seconds(0.3);
            if (dialogue->DialogueParts[i].Type == StoryDialoguePartType::Image) continue;
            const Text& text = LatestText(game);
            EXPECT_EQ(text.Content(), dialogue->LineText(i));
            EXPECT_LE(text.PreferredSize().y, text.Object().Area()->Size().y + 1) << text.Content();
            if (!isBubbles) EXPECT_NEAR(BelowTop(text), 74, 1) << "it sinks: " << text.Content();
        }
        game.Tap("540,400");
        game.Seconds(0.3);
        EXPECT_EQ(Popup() != nullptr, isBubbles) << "there is time to look at all bubbles";
        if (isBubbles) game.Tap("closeButton");
        game.Seconds(0.3);
        EXPECT_EQ(TimesSeen(identifier), 1);
        GetService<PopupService>().CloseAllPopup();  // one of them has led to a question
        game.Seconds(0.3);
        Stories().TriggerStory(identifier);
        EXPECT_EQ(Shown(), "");
    }
    ExpectNothingHeld();
}

TEST_F(Dialogues, ANarratorHasNeitherAPortraitNorAName) {
    auto narrated = MakeShared<StoryDialogue>(*Stories().StoryDialogues().At(Passing));
    narrated->DialogueParts[1] = {};
    narrated->CheckContent();
    OpenStoryPopup(narrated);
    game.Seconds(1);
    for (bool isSomebodyThere : {true, false, true}) {
        for (auto* what : {"leftCharacter", "rightCharacter", "characterNameBorderImage"})
            EXPECT_EQ(game.TryFind(what) != nullptr, isSomebodyThere) << what;
        game.Tap("540,400");
        game.Seconds(1);
    }
}

TEST_F(Dialogues, TheLatestBubbleStandsAboveTheButtonsHoweverManyThereAre) {
    auto longer = MakeShared<StoryDialogue>(*Stories().StoryDialogues().At("OneCup"));
    auto& parts = longer->DialogueParts;
    ASSERT_EQ(parts[1].Type, StoryDialoguePartType::Image);
    parts.insert(parts.end(), 5, parts[1]);
    OpenStoryPopup(longer);
    game.Seconds(1);
    game.TapOn("540,400", static_cast<int>(parts.size()) - 1);
    game.Seconds(0.5);
    const auto bubbles = game.Find("dialoguePartParent").AllInChildren<DialoguePartView>();
    ASSERT_EQ(bubbles.size(), parts.size());
    const auto edge = [](const SceneObject& thing, float y) { return thing.ToWorld({0, y}).y; };
    const SceneObject &latest = bubbles.back()->Object(), &button = game.Find("closeButton");
    EXPECT_GE(edge(latest, latest.Area()->Bounds().y), edge(button, button.Area()->Bounds().Top()));
}

TEST_F(Dialogues, SomebodyWhoseNameComesOutStaysWhereTheyStand) {
    auto dialogue = MakeShared<StoryDialogue>(*Stories().StoryDialogues().At(Passing));
    auto& speaker = dialogue->DialogueParts[1].LeftCharacterInformation;
    auto known = MakeShared<StoryCharacter>(*speaker);
    known->CharacterName = "Theo";
    speaker = known;
    OpenStoryPopup(dialogue);
    game.Seconds(1);
    auto figure = [this] { return game.Find("leftCharacter").GetInChildren<Animator>(); };
    const Animator* before = figure();
    game.Tap("540,400");
    game.Seconds(1);
    EXPECT_EQ(figure(), before);
}

TEST_F(Dialogues, ComeOneAfterAnotherOncePopupsAreClosed) {
    OpenMessage();
    Count("calendarMission_1_4", 1);
    Count("Cutscene_Arrival", 1);
    Count("merge", 150);
    Count("merge", 151);
    EXPECT_EQ(Shown(), "");
    CloseAll();
    ASSERT_EQ(Shown(), Sign);
    Restart();
    game.Seconds(1);
    ASSERT_EQ(Shown(), Sign) << "the player has not seen its end";
    OpenMessage();  // whatever lies over a dialogue leaves the others their order
    game.Seconds(0.3);
    Popup()->Close();
    game.Seconds(0.3);
    EXPECT_EQ(Shown(), "");
    CloseAll();
    for (const char* expected : {Gate, Passing, ""}) EXPECT_EQ(SkipShown(), expected);
    ExpectNothingHeld();
}

TEST_F(Dialogues, WaitForAScene) {
    PlayScene();
    Count("calendarMission_1_4", 1);
    EXPECT_EQ(Shown(), "");
    game.Press("540,900");
    EndScene();
    game.Frames();
    EXPECT_TRUE(Stories().StoryActive()) << "before the interface comes back, whoever taps meanwhile";
}

TEST_F(Dialogues, ComeBeforeTheNextThingCanBeBuilt) {
    auto& markers = *GetService<UIService>().CanvasEntries().At(CanvasName::Display);
    ScreenClaim stars(&Stories(), {.HoldsPopups = true});  // of what was built just now
    Count("Gate", 1);
    game.Frames();
    EXPECT_EQ(markers.Alpha(), 0);
    game.Seconds(1);
    game.Tap("20,20");
    EXPECT_FALSE(Stories().StoryActive());
    game.Press("20,20");
    stars = {};
    game.Seconds(1);
    EXPECT_EQ(markers.Alpha(), 0);
    game.Lift();
    game.Frames(2);
    EXPECT_TRUE(Stories().StoryActive()) << "although the player has touched the park";
}

TEST_F(Dialogues, LeaveARunItsScanner) {
    ScreenClaim run(&Stories(), {.HoldsAll = true, .InputMode = "AlpacaRun"});
    Count("merge", 150);
    game.Frames();
    EXPECT_FALSE(Contains(GetService<UIService>().Screen().Hides, CanvasName::Display));
}

struct DialoguesOfNewPlayers : Dialogues {
    DialoguesOfNewPlayers() : Dialogues("TutorialsAndStories") {}
};

TEST_F(DialoguesOfNewPlayers, WaitForTutorialsAlsoBetweenTwo) {
    auto& tutorials = GetService<TutorialService>();
    ASSERT_EQ(tutorials.ActiveTutorial()->TutorialId(), "tutorial_welcome");
    Stories().TriggerStory(Passing);
    EXPECT_EQ(Shown(), "");
    game.Tap("buttonMerge");
    EXPECT_EQ(Shown(), "");
    ASSERT_EQ(tutorials.ActiveTutorial()->TutorialId(), "tutorial_merge");
    Count("merge", 15);  // the player has found out, and the tutorial need not come back
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Shown(), Passing);
}

TEST_F(DialoguesOfNewPlayers, DoNotWaitInTheParkForATutorialOfTheBoard) {
    game.Tap("buttonMerge");
    game.Seconds(1);
    ASSERT_TRUE(GetService<TutorialService>().TutorialCurrentlyActive());
    game.Tap("buttonBeautify");
    game.Seconds(0.2);
    Stories().TriggerStory(Passing);
    EXPECT_EQ(Shown(), Passing);
}

TEST_F(Dialogues, ThoseThatNobodyNeedsAnyMoreCountAsSeen) {
    Count("calendarMission_1_4", 1);
    ASSERT_EQ(Shown(), Sign);
    Count("Cutscene_Arrival", 1);
    Count("merge", 1000);
    EXPECT_EQ(Shown(), Sign);
    EXPECT_TRUE(Stories().StoryActive());
    game.Tap("skipButton");
    EXPECT_EQ(Shown(), Passing);
    EXPECT_EQ(TimesSeen(Gate), 1);
}

TEST_F(Dialogues, AreSeenOnceWhoeverClosesThem) {
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"the player", [&] { game.Tap("skipButton"); }},
        {"somebody who closes all popups", [&] { GetService<PopupService>().CloseAllPopup(); }},
        {"two at once", [&] { Popup()->Close(), GetService<PopupService>().CloseAllPopup(); }},
        {"somebody in a hurry", [&] { Popup()->CloseAtOnce(); }},
        {"whoever takes away its object", [&] { Popup()->Object().Destroy(); }},
    };
    auto next = Stories().StoryDialogues().begin();
    for (auto& [who, close] : ways) {
        SCOPED_TRACE(who);
        const std::string identifier = (*next++).first;
        Stories().TriggerStory(identifier);
        ASSERT_EQ(Shown(), identifier);
        close();
        game.Seconds(0.5);
        EXPECT_EQ(TimesSeen(identifier), 1);
        ExpectNothingHeld();
    }
}

/// The player is at work on the board, and means every touch for it.
struct DialoguesOnTheBoard : StartedBoard {
    DialoguesOnTheBoard() : StartedBoard("AllStories") { TakeAllOff(); }

    static bool IsTold() { return GetService<StoryService>().StoryActive(); }
    static void Begin() { GetService<StoryService>().TriggerStory(Passing); }
};

TEST_F(DialoguesOnTheBoard, WaitUntilTheFingerRestsAndTakeNoHastyTap) {
    Put("plant_1", {2, 4});
    game.Press(PlaceOf({2, 4}));
    Begin();
    game.Move(PlaceOf({4, 4}), 1);
    EXPECT_FALSE(game.Until(IsTold, 3)) << "something is being carried";
    game.Lift();
    EXPECT_EQ(At({4, 4}), "plant_1");
    for (int i = 0; i < 4; ++i) {
        EXPECT_FALSE(game.Until(IsTold, 1.3)) << "the finger taps on";
        game.Tap(PlaceOf({4, 4}));
    }
    EXPECT_FALSE(game.Until(IsTold, 2.5)) << "there is something to read about it";
    ASSERT_TRUE(game.Until(IsTold, 0.6));

    const auto& dialogue = *GetService<StoryService>().StoryDialogues().At(Passing);
    for (int i = 0; i < 5; ++i) game.Tap("540,400");
    EXPECT_EQ(LatestText(game).Content(), dialogue.LineText(0)) << "these were meant for the board";
    game.Seconds(0.3);
    game.Tap("540,400");
    EXPECT_EQ(LatestText(game).Content(), dialogue.LineText(1));
}

/// Somebody who merges, taps, opens popups and leaves the game whenever they like.
TEST_F(Dialogues, NoneIsLostOrToldTwice) {
    Random chance;
    chance.Seed(1);
    std::int32_t merges = 0;
    for (int i = 0; i < 400; ++i) {
        switch (chance.Index(8)) {
            case 0:
                OpenMessage();
                break;
            case 1:
                GetService<PopupService>().CloseAllPopup();
                break;
            case 2:
                Count("calendarMission_2_" + std::to_string(chance.Index(8)), 1);
                break;
            case 3:
                if (chance.Index(4) == 0) Restart();
                break;
            case 4:
                Count("merge", merges += 60);
                break;
            default:
                game.Tap("540,1300");
                break;
        }
        game.Frames(chance.Between(1, 40));
    }
    Restart();
    game.Seconds(1);
    while (!SkipShown().empty()) game.Seconds(0.3);
    CloseAll();
    for (auto& [identifier, dialogue] : Stories().StoryDialogues()) {
        EXPECT_EQ(TimesSeen(identifier), dialogue->ConditionFulfilled()) << identifier;
    }
    EXPECT_FALSE(Stories().IsStoryReady());
    ExpectNothingHeld();
}

/// A count that nothing raises would keep a dialogue from ever being seen.
TEST_F(Dialogues, BeginWithWhatHappensInTheGame) {
    std::vector<std::string> counted{"merge", "BeautifyLevel"};
    for (auto& scene : App::Content().All<CutsceneData>()) counted.push_back("Cutscene_" + scene->Name());
    for (auto& kind : App::Content().All<MergeObjectTemplate>())
        counted.push_back("merge_" + NameOf(kind->Type));
    for (auto& thing : App::Content().All<BeautifyObjectData>()) counted.push_back(thing->Name());
    for (auto& mission : App::Content().All<CalendarMissionData>())
        for (std::size_t i = 0; i < mission->CalendarMissionSteps.size(); ++i)
            counted.push_back("calendarMission_" + mission->Name() + "_" + std::to_string(i));
    for (auto& quest : App::Content().All<SpecialQuestData>())
        counted.push_back("SpecialQuestStarted_" + quest->Name());
    for (auto& [identifier, dialogue] : Stories().StoryDialogues())
        EXPECT_TRUE(Contains(counted, dialogue->StatisticName)) << identifier;
}

}  // namespace
