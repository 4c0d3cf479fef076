#include <cmath>
#include <set>

#include "core/GameManager.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionService.h"
#include "story/scenes/CastService.h"
#include "story/scenes/CutsceneMarkerHelper.h"
#include "story/StoryService.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/UIService.h"

using namespace game;

namespace {

struct Scenes : StartedGame {
    explicit Scenes(std::string scene = "AllStories") : StartedGame(std::move(scene)) { game.Seconds(1); }

    static CutsceneService& Service() { return GetService<CutsceneService>(); }
    static CutsceneObjectData& Member(const std::string& name) {
        return *GetService<CastService>().CutsceneObjects().At(name);
    }
    static void Count(const std::string& name, std::int32_t amount) {
        GetService<StatisticService>().SetStatistic(name, amount);
    }
    static std::int32_t TimesPlayed(const std::string& scene) {
        return GetService<StatisticService>().GetStatisticAmount("Cutscene_" + scene);
    }
    void WaitForEnd() {
        EXPECT_TRUE(game.Until([] { return !Service().CutscenePlaying(); }, 20));
    }
    /// What the cast is at in the park, or "".
    static std::string Moment() {
        auto& markers = *CutsceneMarkerHelper::Instance;
        for (auto& [name, marker] : markers.Markers())
            if (marker.Things && markers.Object().Find(marker.Things.Name())) return name;
        return "";
    }
    std::string ComeBack(TimeSpan after) {
        game.Minimise();
        game.Restore(after);
        game.Frames(2);
        return Moment();
    }
    void ExpectNothingHeld() {
        game.Frames(2);
        EXPECT_FALSE(Service().CutscenePlaying());
        EXPECT_TRUE(GetService<PopupGate>().IsOpen());
        EXPECT_FALSE(GetService<UIService>().Screen().LocksWorld);
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
    }
};

/// Follows somebody through a scene, as the player sees them.
struct Watched {
    CutsceneObjectData& Who;
    bool IsSeen = false;
    Vector3 Place{};
    bool WasThere = false;

    void Look() {
        const Vector3 before = std::exchange(Place, Who.Position());
        const auto onScreen = App::Stage().PlaceOnScreen(Who.Object());
        const bool isSeen = onScreen && Rect(0, 0, ScreenSize.x, ScreenSize.y).Contains(*onScreen);
        EXPECT_LE(std::exchange(IsSeen, isSeen), isSeen) << Who.Name() << " is out of the picture";
        if (!std::exchange(WasThere, true)) return;
        const Vector3 step = Place - before;
        EXPECT_LT(step.Length(), 0.2) << Who.Name() << " jumps";
        const float toTheRight = step.z - step.x;
        if (std::abs(toTheRight) < 0.5f * step.Length() || step.Length() < 0.001f) return;
        EXPECT_EQ(toTheRight > 0, Who.Object().Find("body")->LocalScale().x < 0)
            << Who.Name() << " walks backwards";
    }
};

/// The others of the cast may stand at any marker that is free in the scene.
void ExpectNobodyInTheWay(const CutsceneObjectData& actor, const std::string& scene) {
    auto& markers = *CutsceneMarkerHelper::Instance;
    for (auto& [name, marker] : markers.Markers()) {
        if (marker.Things || Contains(marker.ForbiddenCutsceneIdentifier, scene)) continue;
        const Vector3 spot = markers.Object().ToWorld(marker.At.Position());
        EXPECT_GT((actor.Position() - spot).Length(), 0.9) << actor.Name() << " meets who is at " << name;
    }
}

struct EachScene : Scenes, testing::WithParamInterface<const char*> {};

TEST_P(EachScene, PlaysInItsPlaceWithEverybodyInThePicture) {
    const auto scene = App::Content().Get<CutsceneData>(GetParam());
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    Service().OnWaitForCutscene.Add(&Service(), [&] {
        const bool hasTravelled = scene->BiomeType != BiomeType::Starter;
        EXPECT_EQ(GameManager::Instance->GameState() == GameState::Beautify, hasTravelled)
            << "after a journey nobody sees the board again";
    });
    ASSERT_TRUE(Service().StartCutscene(scene));
    ASSERT_TRUE(game.Until([] { return App::World().Root().GetInChildren<Cutscene>(); }, 20));
    EXPECT_EQ(GetService<BiomeService>().BiomeType(), scene->BiomeType);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify) << "nobody would see it on the board";
    game.Frames(2);  // the camera finds its place under the black
    std::vector<Watched> cast;
    for (auto& identifier : scene->CutsceneObjectBindings) cast.push_back({Member(identifier)});
    double seconds = 0;
    for (; Service().CutscenePlaying(); seconds += Game::FrameSeconds, game.Frames()) {
        for (auto& member : cast) {
            member.Look();
            if (member.IsSeen) ExpectNobodyInTheWay(member.Who, GetParam());
        }
    }
    for (auto& member : cast) EXPECT_TRUE(member.IsSeen) << member.Who.Name();
    EXPECT_GT(seconds, 4);
    EXPECT_LT(seconds, 10.1);
    EXPECT_EQ(TimesPlayed(GetParam()), 1);
    EXPECT_FALSE(Service().StartCutscene(GetParam()));
}

INSTANTIATE_TEST_SUITE_P(All, EachScene,
                         testing::Values("Arrival", "FirstRide", "Savannah", "Snow", "Suitcase", "Bulb",
                                         "Snail", "TeaParty", "Parade", "Fireworks", "WandaArrives",
                                         "HugoArrives", "RufusArrives", "LuluAndMomo", "WandaCounts",
                                         "SelmaTells", "HugosBirthday", "OttoDances", "RufusBows",
                                         "Admired_Starter", "Admired_Wanda", "Admired_Savannah",
                                         "Admired_Hugo", "Admired_Snow", "Admired_Rufus", "WheelOfFortune",
                                         "Season_Blossom"),
                         [](auto& info) { return info.param; });

TEST_F(Scenes, OneThatTheEndOfTheGameCutsOffBeginsAnew) {
    ASSERT_TRUE(Service().StartCutscene("FirstRide"));
    ASSERT_TRUE(Service().StartCutscene("Suitcase"));
    for (double moment : {0.5, 1.9, 4.0}) {
        game.Seconds(moment);
        EXPECT_TRUE(Service().CutscenePlaying());
        Restart();
        game.Seconds(1);
    }
    EXPECT_EQ(TimesPlayed("FirstRide"), 0);
    ASSERT_TRUE(game.Until([] { return TimesPlayed("FirstRide") == 1; }, 20));
    EXPECT_TRUE(Service().CutscenePlaying()) << "the next one follows at once";
    WaitForEnd();
    EXPECT_EQ(TimesPlayed("Suitcase"), 1);
    ExpectNothingHeld();
}

TEST_F(Scenes, OneThatCannotBePlayedHoldsUpNobody) {
    auto stranger = MakeShared<CutsceneData>(*Service().Cutscenes().At("Arrival"));
    stranger->CutsceneObjectBindings[0] = "Stranger";
    stranger->Replayable = true;
    Service().StartCutscene(stranger);
    Service().StartCutscene("Bulb");
    WaitForEnd();
    EXPECT_NE(Logged.find("Nobody of the cast is called Stranger"), std::string::npos);
    EXPECT_EQ(TimesPlayed("Arrival"), 0);
    EXPECT_EQ(TimesPlayed("Bulb"), 1);
    ExpectNothingHeld();
}

TEST_F(Scenes, OneThatNobodyNeedsAnyMoreCountsAsPlayed) {
    Count("merge", 1);
    Count("Comic_Intro_Finished", 1);
    EXPECT_EQ(TimesPlayed("Arrival"), 1);
    EXPECT_FALSE(Service().CutscenePlaying());
}

TEST_F(Scenes, TheCastStaysWhereASceneHasLeftItAndIsSpreadOverEachPlace) {
    EXPECT_FALSE(game.TryFind("MainCharacter"));
    Service().StartCutscene("Arrival");
    WaitForEnd();
    const Vector3 heroine = Member("MainCharacter").Position();
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Member("MainCharacter").Position(), heroine);
    EXPECT_TRUE(game.TryFind("Momo")) << "he has found a marker";
    EXPECT_FALSE(game.TryFind("Selma")) << "she has not come yet";

    for (auto* others : {"Cutscene_Savannah", "Cutscene_Snow", "Story_TheoArrives", "Cutscene_WandaArrives",
                         "Cutscene_HugoArrives", "Cutscene_RufusArrives"})
        Count(others, 1);
    for (auto place : {BiomeType::Savannah, BiomeType::Snow, BiomeType::Starter}) {
        GetService<BiomeService>().ChangeBiome(place);
        game.Seconds(1);
        EXPECT_EQ(game.TryFind("MainCharacter") != nullptr, place == BiomeType::Starter);
        for (auto* name : {"Theo", "Momo", "Wanda", "Selma", "Hugo", "Otto", "Rufus"})
            EXPECT_TRUE(game.TryFind(name)) << name;
        for (auto& [name, marker] : CutsceneMarkerHelper::Instance->Markers()) {
            const std::string& start = marker.StoryStartIdentifier;
            EXPECT_TRUE(start.empty() || start.starts_with("Cutscene_") ||
                        GetService<BeautifyService>().FindObject(start))
                << name;
        }
    }
}

/// Without anybody who talks after a scene.
struct SilentScenes : Scenes {
    SilentScenes() : Scenes("Practised") {}
};

TEST_F(SilentScenes, WhoeverComesBackFindsTheCastAtSomethingElse) {
    for (auto* count : {"Cutscene_Arrival", "Story_TheoArrives", "Cutscene_WandaArrives"}) Count(count, 1);
    std::set<std::string> seen;
    for (int visit = 0; visit < 8; ++visit) seen.insert(ComeBack(TimeSpan::FromHours(5)));
    EXPECT_GT(seen.size(), 3);
    EXPECT_FALSE(seen.contains(""));
    auto& markers = *CutsceneMarkerHelper::Instance;
    for (Vector3 lookedAt : {Vector3(-8, 0, -8), Vector3(2, 0, 2)}) {
        markers.BringMoment(markers.Object().ToWorld(lookedAt));
        const auto& things = *markers.Object().Find(markers.Markers().At(Moment()).Things.Name());
        const Vector3 place = things.GetInChildren<SpriteRenderer>()->Object().Position();
        EXPECT_LT((markers.Object().ToLocal(place) - lookedAt).Length(), 5) << "wherever the player is led";
    }

    const Vector3 place = Member("Theo").Position();
    ComeBack(TimeSpan::FromMinutes(1));
    EXPECT_EQ(Member("Theo").Position(), place) << "nobody jumps before the player's eyes";

    auto& popup = GetService<PopupService>().OpenPopup<PopupStandard>();
    BeautifyCamera::Instance->SetPosition({9, 0, 9});
    ComeBack(TimeSpan::FromHours(5));
    EXPECT_EQ(BeautifyCamera::Instance->LooksAt(), Vector3(9, 0, 9)) << "what a popup is about stays there";
    popup.CloseAtOnce();

    Service().StartCutscene(App::Content().Get<CutsceneData>("Bulb"));
    ASSERT_TRUE(game.Until([] { return Service().CutscenePlaying(); }));
    game.Seconds(3);
    EXPECT_EQ(Moment(), "") << "it would be in the scene's way";
}

TEST_F(SilentScenes, AMarkerIsForWhomItNamesOrForAnybody) {
    struct Case {
        CutsceneMarker Marker;
        std::vector<const char*> Free;
        std::set<std::string> Chosen;
    };
    const Case cases[] = {
        {{.AllowedCharacters = {"Momo"}}, {"Momo", "Theo"}, {"Momo"}},
        {{.AllowedCharacters = {"Momo"}}, {"Momo"}, {"Momo"}},
        {{.OnlyHumans = true}, {"Momo", "Theo"}, {"Theo"}},
        {{.AllowedCharacters = {"Momo", "Theo"}, .OnlyHumans = true}, {"Momo", "Theo"}, {"Theo"}},
        {{}, {"Momo", "Theo"}, {"Momo", "Theo"}},
        {{}, {"Momo"}, {}}};
    for (auto& [marker, names, expected] : cases) {
        CastMembers free;
        for (auto* name : names) free.emplace_back(Member(name));
        std::set<std::string> chosen;
        for (int i = 0; i < 30; ++i)
            for (auto& member : marker.Choose(free)) chosen.insert(member->Name());
        EXPECT_EQ(chosen, expected);
    }
}

TEST_F(SilentScenes, AMarkerStaysFreeBesideAMomentThatItDoesNotGoWith) {
    auto& helper = *CutsceneMarkerHelper::Instance;
    auto& markers = const_cast<Map<std::string, CutsceneMarker>&>(helper.Markers());
    markers = {{"director", markers.At("director")},
               {"beside", {.AllowedCharacters = {"Theo"}, .IncompatibleMarkers = {"director"}}}};
    EXPECT_EQ(helper.PlaceAllCutsceneObjects("", {Member("Momo"), Member("Theo")}),
              std::vector<std::string>{"Momo"});
}

TEST_F(SilentScenes, AMarkerStaysFreeForTheSceneThatNeedsTheSpot) {
    Count("Story_TheoArrives", 1);
    auto& markers = const_cast<Map<std::string, CutsceneMarker>&>(CutsceneMarkerHelper::Instance->Markers());
    markers = {{"spot", {.AllowedCharacters = {"Theo"}, .ForbiddenCutsceneIdentifier = {"SlotMachine"}}}};
    for (auto* scene : {"Bulb", "SlotMachine"}) {
        Service().StartCutscene(App::Content().Get<CutsceneData>(scene));
        ASSERT_TRUE(game.Until([] { return Service().CutscenePlaying(); }));
        game.Seconds(3);
        EXPECT_EQ(game.TryFind("Theo") != nullptr, std::string(scene) == "Bulb") << scene;
        WaitForEnd();
    }
}

TEST_F(SilentScenes, OneMayKeepThePlacesInWhichAnEarlierOneHasLeftTheCast) {
    auto play = [&](const char* scene) {
        EXPECT_TRUE(Service().StartCutscene(App::Content().Get<CutsceneData>(scene)));
        EXPECT_TRUE(game.Until([] { return Service().CutscenePlaying(); }));
        WaitForEnd();
    };
    play("Arrival");
    const Vector3 heroine = Member("MainCharacter").Position(), alpaca = Member("AlpacaCircle").Position();
    ComeBack(TimeSpan::FromHours(5));
    EXPECT_GT((Member("Momo").Position() - heroine).Length(), 2) << "what Momo is at takes place elsewhere";
    Member("MainCharacter").StandAt({9, 9, 0});
    play("TrialReunion");
    EXPECT_EQ(Member("MainCharacter").Position(), heroine);
    EXPECT_EQ(Member("Theo").Object().LocalPosition(), Vector3(1, 0, 0)) << "he has been in none";

    EXPECT_NE(Member("AlpacaCircle").Position(), alpaca) << "she makes room";
    EXPECT_EQ(Member("AlpacaCircle").GetSaveData().State.Name, "Happy") << "for them";
    auto isBack = [&] {
        Restart();
        game.Seconds(1);
        return std::pair(Member("MainCharacter").Position() == heroine,
                         Member("AlpacaCircle").Position() == alpaca);
    };
    EXPECT_EQ(isBack(), std::pair(true, true));
    play("Bulb");
    EXPECT_EQ(isBack(), std::pair(false, false)) << "life goes on";
}

TEST_F(SilentScenes, SomebodyMayBelongToAPlace) {
    auto isThere = [] { return GetService<CastService>().CutsceneObjects().Contains("Gardener"); };
    EXPECT_FALSE(isThere());
    Service().StartCutscene(App::Content().Get<CutsceneData>("TrialGardener"));
    ASSERT_TRUE(game.Until([&] { return game.TryFind("Gardener"); }));
    EXPECT_EQ(Member("Gardener").Object().LocalPosition(), Vector3(1, 0, 0));
    EXPECT_EQ(Member("Barrow").Object().LocalPosition(), Vector3(2, 0, 0));
    WaitForEnd();
    for (int year : {1, 2}) {
        for (auto* season : {"TrialSpring", "TrialSummer", "TrialAutumn", "TrialWinter"}) {
            const bool wasThere = Member("Gardener").IsThere();
            Count(season, year);
            EXPECT_NE(Member("Gardener").IsThere(), wasThere) << season;
        }
    }
    GetService<BiomeService>().ChangeBiome(BiomeType::Starter);
    game.Seconds(1);
    EXPECT_FALSE(isThere());
    Count("TrialSpring", 3);
    GetService<BiomeService>().ChangeBiome(BiomeType::Forest);
    game.Seconds(1);
    EXPECT_EQ(Member("Gardener").Object().LocalPosition(), Vector3(5, 0, 1)) << "the marker there is hers";
}

TEST_F(SilentScenes, NobodyIsMissingAtWhatTheCastIsAt) {
    for (auto* count : {"Cutscene_Arrival", "Story_TheoArrives"}) Count(count, 1);
    auto& markers = *CutsceneMarkerHelper::Instance;
    std::string moment;
    do moment = ComeBack(TimeSpan::FromHours(5));
    while (!markers.Markers().At(moment).CharacterPositions.Contains("MainCharacter"));
    Service().StartCutscene(App::Content().Get<CutsceneData>("Admired_Starter"));
    ASSERT_TRUE(game.Until([] { return Service().CutscenePlaying(); }));
    WaitForEnd();
    EXPECT_EQ(Moment(), "") << "a scene has led her away";
    const Vector3 heroine = Member("MainCharacter").Position();
    markers.BringMoment(markers.Object().ToWorld({-8, 0, -8}));
    EXPECT_EQ(Member("MainCharacter").Position(), heroine);
}

TEST_F(Scenes, GuestsComeAndGoWithTheirEvent) {
    auto isThere = [&] {
        for (auto place : {BiomeType::Savannah, BiomeType::Starter}) {
            GetService<BiomeService>().ChangeBiome(place);
            game.Seconds(1);
        }
        return game.TryFind("Igor") != nullptr;
    };
    EXPECT_FALSE(isThere());
    for (int year : {1, 2}) {
        Count("Event_Garden_Started", year);
        EXPECT_TRUE(isThere());
        Count("Event_Garden_Ended", year);
        EXPECT_FALSE(isThere());
    }
}

/// Somebody who plays, travels, opens popups and leaves the game whenever they like.
TEST_F(Scenes, NoStoryIsLostOrToldTwice) {
    Random chance;
    chance.Seed(2);
    const std::vector<std::pair<std::string, int>> counts = {{"Comic_Savannah_Finished", 1},
                                                             {"OpenTarrowin", 10},
                                                             {"BeautifyLevel", 15},
                                                             {"Carousel", 2},
                                                             {"SafariLodge", 4},
                                                             {"ElephantBath", 1},
                                                             {"TobogganRun", 1},
                                                             {"merge", 800}};
    std::map<std::string, int> reached;
    for (int i = 0; i < 300; ++i) {
        switch (chance.Index(10)) {
            case 0: {
                auto& [name, most] = counts[chance.Index(counts.size())];
                if (reached[name] < most) Count(name, ++reached[name]);
                break;
            }
            case 1:
                GetService<PopupService>().OpenPopup<PopupStandard>();
                break;
            case 2:
                GetService<PopupService>().CloseAllPopup();
                break;
            case 3:
                if (!Service().CutscenePlaying())
                    GetService<BiomeService>().StartBiomeChange(BiomeType(chance.Between(1, 4)));
                break;
            case 4:
                GameManager::Instance->StartGameState(chance.Index(2) ? GameState::MergeGrid
                                                                      : GameState::Beautify);
                break;
            case 5:
                game.Minimise();
                game.Restore(TimeSpan::FromSeconds(60));
                break;
            case 6:
                if (chance.Index(3) == 0) Restart();
                break;
            case 7: {
                auto& park = GetService<BeautifyService>();
                auto& [name, object] =
                    park.BeautifyObjects().begin()[chance.Index(park.BeautifyObjects().Count())];
                park.UpgradeByQuests(name, object->Level() + 1, true);
                break;
            }
            default:
                App::Pointer().Press({540, 1300});
                game.Frames(2);
                game.Lift();
                break;
        }
        game.Frames(chance.Between(1, 120));
    }
    for (auto& [name, most] : counts) Count(name, most);
    auto isAllTold = [&] {
        GetService<PopupService>().CloseAllPopup();
        for (auto& [identifier, scene] : Service().Cutscenes())
            if (scene->ConditionsFulfilled() && TimesPlayed(identifier) == 0) return false;
        return GetService<PopupGate>().IsPlayerFree();
    };
    EXPECT_TRUE(game.Until(isAllTold, 300));
    game.Seconds(2);
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(1);
    for (auto& [identifier, scene] : Service().Cutscenes()) {
        const bool begins = scene->TriggerType == CutsceneTriggerType::Statistic && identifier != "Arrival";
        EXPECT_EQ(TimesPlayed(identifier), begins) << identifier;
    }
    ExpectNothingHeld();
}

/// Once, and the camera stays there.
TEST_F(Scenes, ANewMissionLeadsToWhereItGoesOn) {
    RestartWith("\"CalendarMissionStep\":0", "\"CalendarMissionStep\":6");
    game.Seconds(2);
    auto& missions = GetService<CalendarMissionService>();
    GetService<BeautifyService>().UpgradeByQuests("TicketBooth", 2, true);
    EXPECT_TRUE(game.Until([&] { return missions.CompleteStep(); }, 20));
    EXPECT_EQ(missions.StepIdentifier(), "calendarMission_2_0");
    EXPECT_TRUE(game.Until([] { return TimesPlayed("Mission_2") == 1; }, 60));
    const Vector3 place = missions.MarkerOfActiveStep()->Position();
    game.Seconds(5);
    EXPECT_LT((BeautifyCamera::Instance->LooksAt() - place).Length(), 1);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(3);
    GameManager::Instance->StartGameState(GameState::Beautify);
    game.Seconds(3);
    EXPECT_EQ(TimesPlayed("Mission_2"), 1);
}

/// A count that nothing raises would keep a scene from ever being played, and a marker free.
TEST_F(Scenes, BeginWithWhatHappensInTheGame) {
    std::vector<std::string> counted{"OpenTarrowin", "Carousel", "Comic_Intro_Finished",
                                     "Comic_Savannah_Finished"};
    for (auto& [identifier, story] : GetService<StoryService>().StoryDialogues())
        counted.push_back("Story_" + identifier);
    for (auto& [identifier, scene] : Service().Cutscenes())
        EXPECT_EQ(Contains(counted, scene->StatisticName),
                  scene->TriggerType == CutsceneTriggerType::Statistic)
            << identifier;
}

}  // namespace
