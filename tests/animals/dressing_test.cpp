#include "animals/dressing/AnimalModel.h"
#include "animals/dressing/Customization.h"
#include "animals/dressing/CustomizationAnimalPicture.h"
#include "animals/dressing/CustomizationRotationElement.h"
#include "animals/dressing/CustomizationService.h"
#include "animals/feeding/AnimalService.h"
#include "animals/feeding/PopupAnimalView.h"
#include "core/save/SaveService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "quests/missions/CalendarMissionData.h"
#include "story/scenes/CastService.h"
#include "story/scenes/CutsceneObjectData.h"
#include "support/Scenes.h"
#include "support/StartedGame.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

CustomizationService& Dressing() { return GetService<CustomizationService>(); }

/// All six animals on a meadow, and in the park.
struct DressingTest : StartedGame {
    DressingTest() : StartedGame("Dressing") { MoveIn(); }

    static void MoveIn() {
        for (auto& animal : Dressing().Animals())
            for (auto& name : {animal->KnownWith.StatisticName, animal->UnlockStatistic})
                GetService<StatisticService>().SetStatistic(name, 1);
    }
    AnimalModel& ModelOf(const std::string& animal) {
        return *game.Find(animal).GetInChildren<AnimalModel>();
    }
    static std::string Wears(const AnimalModel& model, CustomizationSlot slot) {
        return model.Worn().At(slot)->Name();
    }

    void Open(const std::string& animal) {
        game.Seconds(1);
        game.Tap(animal);
        ASSERT_TRUE(game.Until([&] { return IsOpen(); }, 8));
    }
    bool IsOpen() {
        auto* popup = game.TryFind("CustomizationPopup");
        return popup && popup->Need<Group>().Interactable();
    }
    /// One that is free from the start: the second of a slot.
    void PutOn(int tab, int choice = 1) {
        game.Tap(TabAt(tab));
        game.Seconds(0.4);
        game.Tap(ChoiceAt(choice));
        game.Seconds(0.1);
    }
    static std::string TabAt(int index) { return std::to_string(131 + index * 162) + ",796"; }
    static std::string ChoiceAt(int index) {
        return std::to_string(165 + index % 4 * 250) + "," + std::to_string(592 - index / 4 * 230);
    }
    /// The first time, somebody comes to look at the animal.
    void ExpectAllIsBack() {
        game.Seconds(0.5);
        EXPECT_TRUE(game.Until([] { return !GetService<CutsceneService>().CutscenePlaying(); }, 12));
        game.Seconds(1);
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
        EXPECT_TRUE(GetService<InputService>().InputAllowed());
        EXPECT_NE(GetService<InputService>().InputMode()->Identifier(), "Customization");
        EXPECT_FALSE(game.TryFind("DressingRoom"));
    }
};

TEST_F(DressingTest, WhatIsConfirmedIsWornEverywhereFromThenOn) {
    Open("lulu");
    PutOn(0);
    PutOn(2);
    AnimalModel& closeUp = *game.Find("DressingRoom").GetInChildren<AnimalModel>();
    EXPECT_EQ(Wears(closeUp, CustomizationSlot::Head), "Cap");
    game.Tap("confirmationButton");
    EXPECT_TRUE(game.Until([&] { return !Dressing().CustomizationStarted(); }, 5));
    EXPECT_TRUE(Dressing().IsAway("Lulu")) << "it is on its way back";
    game.Seconds(2.5);
    ExpectAllIsBack();
    for (int start = 0; start < 2; ++start) {
        EXPECT_TRUE(ModelOf("lulu").Enabled());
        EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Head), "Cap");
        EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Back), "Backpack");
        EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Neck), "Neck_Nothing");
        Restart();
    }
    auto saved = GetService<SaveService>().GetSaveData<CustomizationSave>("CustomizationServiceSaveData");
    EXPECT_EQ(saved.ActualCustomizations.At("Lulu").Count(), 4u) << "whatever animals begin with later";
}

TEST_F(DressingTest, WhatIsOnlyTriedOnIsGone) {
    Open("lulu");
    PutOn(0);
    EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Head), "Cap") << "all models of it show it";
    auto blue = [&] { return game.ColorAt("540,1590").b; };
    const float sky = blue();
    game.Tap("closeButton");
    EXPECT_TRUE(game.Until([] { return !Dressing().CustomizationStarted(); }, 5));
    EXPECT_NEAR(blue(), sky, 0.1f) << "the stage melts into the meadow";
    game.Seconds(5);
    ExpectAllIsBack();
    EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Head), "Head_Nothing");
}

TEST_F(DressingTest, ADressedAnimalIsDressedAtHomeToo) {
    Dressing().SwitchCustomizationStart(*Dressing().Find("Lulu"));
    Dressing().ShowCustomization(*Dressing().Find("Lulu"), App::Content().Get<CustomizationData>("Cap"));
    Dressing().SaveCustomization();
    GetService<PopupService>().OpenPopup<PopupAnimalView>({GetService<AnimalService>().Animals()[0]});
    game.Seconds(0.5);
    EXPECT_EQ(Wears(ModelOf("PopupAnimalView"), CustomizationSlot::Head), "Cap");
}

TEST_F(DressingTest, WhoMakesRoomForTheNextOneKeepsItsClothes) {
    Open("lulu");
    PutOn(0);
    game.Tap("742,2140");  // the next face
    game.Seconds(0.2);
    EXPECT_FALSE(Dressing().IsAway("Lulu"));
    EXPECT_TRUE(Dressing().IsAway("Wanda"));
    game.Seconds(1.5);
    PutOn(1);
    EXPECT_EQ(Wears(*game.Find("DressingRoom").GetInChildren<AnimalModel>(), CustomizationSlot::Neck),
              "Scarf");
    game.Tap("closeButton");
    game.Seconds(5);
    EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Head), "Cap");
    EXPECT_EQ(Wears(ModelOf("wanda"), CustomizationSlot::Neck), "Neck_Nothing");
}

TEST_F(DressingTest, FewFacesFillTheRingAndNoneChangesSidesInView) {
    const_cast<std::vector<Shared<const DressableAnimal>>&>(Dressing().Animals()).resize(3);
    const_cast<DressableAnimal&>(*Dressing().Find("Lulu")).KnownWith = {};  // she stands there all the same
    Open("lulu");
    std::map<const CustomizationAnimalPicture*, float> before;
    game.Press("100,2140");
    for (float finger = 100; finger <= 600; finger += 10) {  // three places
        game.Move(Vector2(finger, 2140), 0.02);
        std::map<const CustomizationAnimalPicture*, float> now;
        for (auto* face : game.Find("carousel").AllInChildren<CustomizationAnimalPicture>()) {
            if (face->Need<Group>().Alpha() == 0) continue;
            now[face] = game.PlaceOf(face->Object()).x;
            if (before.contains(face)) EXPECT_LT(std::abs(now[face] - before[face]), 100) << finger;
        }
        EXPECT_GE(now.size(), 5u);
        before = now;
    }
    game.Lift();
    for (auto& [face, animal] : {std::pair("742,2140", "Wanda"), std::pair("338,2140", "Lulu")}) {
        game.Tap(face);
        game.Seconds(2);
        EXPECT_TRUE(Dressing().IsAway(animal)) << "each of its faces answers";
    }
}

TEST_F(DressingTest, AnAnimalMayHaveAStageOfItsOwn) {
    const_cast<DressableAnimal&>(*Dressing().Find("Wanda")).CloseUp =
        App::Content().GetPrefab<Customization>("TrialStage");
    Open("lulu");
    std::string before = "DressingRoom";
    for (auto& [face, stage] : {std::pair("742,2140", "TrialStage"), std::pair("338,2140", "DressingRoom")}) {
        game.Tap(face);
        game.Seconds(2);
        EXPECT_FALSE(game.TryFind(std::exchange(before, stage)));
        EXPECT_TRUE(game.TryFind(stage + std::string("/camera"))) << "it is seen";
        game.Drag("400,1350", "700,1350");
        EXPECT_NE(game.Find(stage).GetInChildren<AnimalModel>()->Heading(), 0) << "it follows the finger";
    }
    game.Tap("closeButton");
    game.Seconds(5);
    ExpectAllIsBack();
}

TEST_F(DressingTest, EachPlaceMayHaveASceneForWhoeverComesBack) {
    auto& scenes = GetService<CutsceneService>();
    for (auto* scene : {"Admired_Wanda", "Admired_Starter"}) {  // her own is the first one
        EXPECT_FALSE(scenes.IsPlayedAlready(scene));
        Open("wanda");
        game.Tap("closeButton");
        EXPECT_TRUE(game.Until([&] { return scenes.IsPlayedAlready(scene); }, 15)) << scene;
        ExpectAllIsBack();
    }
    EXPECT_FALSE(scenes.IsPlayedAlready("Admired_Savannah"));
}

TEST_F(DressingTest, WhatIsLockedStaysOffUntilItsTimeHasCome) {
    Open("lulu");
    PutOn(0, 3);
    EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Head), "Head_Nothing");
    game.Tap("closeButton");
    game.Seconds(5);
    ExpectAllIsBack();
    GetService<StatisticService>().SetStatistic("merge", 600);
    Open("lulu");
    PutOn(0, 3);
    EXPECT_EQ(Wears(ModelOf("lulu"), CustomizationSlot::Head), "TopHat");
}

TEST_F(DressingTest, FacesAndWhatIsWornMayHavePicturesOfTheirOwn) {
    auto accessory = [](const char* name) { return App::Content().Get<CustomizationData>(name); };
    const_cast<CustomizationData&>(*accessory("Cap")).CustomizationObject = accessory("Crown")->Icon;
    const_cast<DressableAnimal&>(*Dressing().Find("Lulu")).ActiveIcon = accessory("Star")->Icon;
    auto& wanda = const_cast<DressableAnimal&>(*Dressing().Find("Wanda"));
    wanda.LockedIcon = accessory("Bell")->Icon;
    wanda.UnlockStatistic = "Later";
    Open("lulu");
    std::vector<Sprite> faces;
    for (auto* image : game.Find("carousel").AllInChildren<Image>())
        if (image->Name() == "animalImage") faces.push_back(image->Sprite());
    EXPECT_EQ(faces.at(0), accessory("Star")->Icon);
    EXPECT_EQ(faces.at(1), wanda.LockedIcon);
    PutOn(0);
    EXPECT_EQ(ModelOf("lulu").Parts().back().Sprite, accessory("Crown")->Icon);
}

TEST_F(DressingTest, OnlyTheFirstRequestCounts) {
    int waits = 0;
    Dressing().OnWaitForCustomization.Add(&ModelOf("lulu"), [&] { ++waits; });
    Dressing().StartCustomizationWithObjectIdentifier("Nobody");
    EXPECT_FALSE(Dressing().CustomizationStarted());
    Dressing().StartCustomizationWithObjectIdentifier("Lulu");
    Dressing().StartCustomizationWithObjectIdentifier("Wanda");
    GetService<PopupService>().CloseAllPopup();
    EXPECT_TRUE(game.Until([&] { return IsOpen(); }, 8));
    Dressing().StartCustomizationWithObjectIdentifier("Wanda");
    game.Seconds(3);
    EXPECT_EQ(waits, 1);
    EXPECT_TRUE(Dressing().IsAway("Lulu"));
}

TEST_F(DressingTest, TheStageFollowsTheFingerAndTurnsOnAfterAFlick) {
    Open("lulu");
    auto& model = *game.Find("DressingRoom").GetInChildren<AnimalModel>();
    game.Press("400,1350");
    game.Move("600,1350", 1);
    game.Frames(30);
    const float held = model.Heading();
    EXPECT_GT(held, 55);
    EXPECT_LT(held, 80);
    game.Lift();
    game.Seconds(1);
    EXPECT_NEAR(model.Heading(), held, 1) << "the finger rested before it let go";

    game.Drag("400,1350", "700,1350", 0.1);
    game.Seconds(0.1);
    const float flicked = model.Heading();
    game.Seconds(0.2);
    EXPECT_GT(std::abs(std::remainder(model.Heading() - flicked, 360.f)), 10);
    game.Press("400,1350");
    game.Frames(2);
    const float stopped = model.Heading();
    game.Seconds(0.5);
    EXPECT_EQ(model.Heading(), stopped);
    game.Lift();

    game.Tap("742,2140");  // the next face
    game.Press("400,1350");
    game.Move("700,1350", 1.2);
    auto& next = *game.Find("DressingRoom").GetInChildren<AnimalModel>();
    EXPECT_EQ(next.Heading(), 0) << "it has walked in the way it looks";
    game.Lift();
    game.Drag("400,1350", "700,1350");
    EXPECT_NE(next.Heading(), 0);
}

TEST_F(DressingTest, EveryAnimalHasAChoiceInEachSlotAndBeginsWithNothing) {
    for (auto& animal : Dressing().Animals())
        for (auto& [slot, place] : animal->Model->Places()) {
            const auto choices = Dressing().GetSlotList(*animal, slot);
            ASSERT_GT(choices.size(), 2u) << animal->Name() << NameOf(slot);
            EXPECT_TRUE(choices[0]->IsNothing && choices[0]->IsUnlocked());
            EXPECT_TRUE(choices[1]->IsUnlocked()) << "one is free";
        }
    for (auto& animal : GetService<AnimalService>().Animals())
        for (auto& reward : animal->LevelRewards)
            if (!reward.CustomizationIdentifier.empty())
                EXPECT_TRUE(Dressing().Find(reward.CustomizationIdentifier)) << animal->Name();
}

TEST_F(DressingTest, WhatIsLockedOpensWithWhatHappensInTheGame) {
    std::vector<std::string> counted{"merge", "OpenTarrowin"};
    for (auto& animal : App::Content().All<AnimalData>())
        counted.push_back("Animal_" + animal->Name() + "_Level");
    for (auto& mission : App::Content().All<CalendarMissionData>())
        for (std::size_t i = 0; i < mission->CalendarMissionSteps.size(); ++i)
            counted.push_back("calendarMission_" + mission->Name() + "_" + std::to_string(i));
    for (auto& accessory : App::Content().All<CustomizationData>())
        EXPECT_TRUE(accessory->IsUnlockedAtStart || Contains(counted, accessory->UnlockedBy.StatisticName))
            << accessory->Name();
}

/// Each wears something everywhere, and is turned round at a finger's pace, forth and back.
TEST_F(DressingTest, ATurningAnimalKeepsItsClothesOnAndNothingJumps) {
    for (auto& animal : Dressing().Animals()) {
        SCOPED_TRACE(animal->Name());
        AnimalModel& model = Instantiate(animal->Model, game.Find("world"));
        for (auto& [slot, place] : model.Places()) model.PutOn(Dressing().GetSlotList(*animal, slot).back());
        game.Seconds(1);
        std::map<std::string, Vector2> before;
        for (int step = 0; step < 480; ++step) {
            model.SetHeading(step < 240 ? step * 3.f : (480 - step) * 3.f);
            game.Frames(1);
            const auto parts = model.Parts();
            const Rect body = std::ranges::find(parts, model.Sprite(), &AnimalModel::Part::Sprite)->Area;
            EXPECT_GT(body.width, 0.2) << step;
            for (auto& part : parts) {
                const Rect shared = Overlap(part.Area, body);
                EXPECT_TRUE(shared.width > 0 && shared.height > 0)
                    << part.Sprite.Name() << " is off at " << step;
                auto [known, isNew] = before.try_emplace(part.Sprite.Name(), part.Area.Center());
                EXPECT_LT((part.Area.Center() - known->second).Length(), 0.08)
                    << part.Sprite.Name() << " jumps at " << step;
                known->second = part.Area.Center();
            }
        }
        model.Object().Destroy();
    }
}

/// Somebody who taps and swipes wherever something is, leaves and comes back, and sometimes starts anew.
TEST_F(DressingTest, WhateverPlayersDoTheOutfitIsTheSameEverywhereAndTheInterfaceComesBack) {
    Random chance;
    chance.Seed(20);
    const char* animals[] = {"lulu", "wanda", "selma", "hugo", "otto", "rufus"};
    auto anyPoint = [&] {
        return std::to_string(chance.Between(40, 1040)) + "," + std::to_string(chance.Between(60, 2280));
    };
    for (int round = 0; round < 40; ++round) {
        SCOPED_TRACE(round);
        const std::string first = animals[chance.Between(0, 6)];
        if (game.TryFind(first) && !Dressing().CustomizationStarted()) game.Tap(first);
        for (int step = chance.Between(3, 14); step > 0; --step) {
            game.Seconds(chance.Between(0, 14) / 10.0);
            switch (chance.Between(0, 9)) {
                case 0:
                    game.Minimise();
                    game.Restore(TimeSpan::FromMinutes(chance.Between(0, 20)));
                    break;
                case 1:
                    game.Drag(anyPoint(), anyPoint(), 0.15);
                    break;
                case 2:
                    GetService<PopupService>().CloseAllPopup();
                    break;
                case 3:
                    game.Tap(std::to_string(chance.Between(150, 930)) + ",2140");
                    break;
                case 4:
                    game.Tap(TabAt(chance.Between(0, 6)));
                    break;
                case 5:
                    game.Tap(chance.Between(0, 2) ? "600,116" : "146,116");
                    break;
                default:
                    game.Tap(ChoiceAt(chance.Between(0, 8)));
            }
        }
        if (chance.Between(0, 4) == 0) Restart();
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(6);
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(6);
        ExpectAllIsBack();
        std::map<std::string, std::string> outfits;
        for (int start = 0; start < 2; ++start) {
            for (const char* name : animals)
                for (auto& [slot, worn] : ModelOf(name).Worn()) {
                    auto& known = outfits[name + std::string(NameOf(slot))];
                    if (start) EXPECT_EQ(worn->Name(), known) << name;
                    known = worn->Name();
                    EXPECT_TRUE(ModelOf(name).Enabled());
                }
            if (round % 8 || start) break;
            Restart();
        }
    }
}

/// In the park itself, a tap on somebody of the cast.
TEST(DressingInThePark, ASceneOfTheNewDayWaitsUntilTheAnimalIsBackAndThenAFriendComesToLook) {
    Game game("AllStories");
    ASSERT_TRUE(game.Until(HasStarted));
    auto& statistics = GetService<StatisticService>();
    statistics.SetStatistic("TicketBooth", 1);
    ASSERT_TRUE(game.Until([&] { return statistics.HasReached("OpenTarrowin", 1); }));
    statistics.SetStatistic("OpenTarrowin", 5);
    statistics.SetStatistic("Cutscene_Arrival", 1);
    for (auto* button : {"StoryPopup/skipButton", "PopupRating/closeButton"}) {  // both come by themselves
        ASSERT_TRUE(game.Until([&] { return game.TryFind(button); }, 5)) << button;
        game.Seconds(1);
        game.Tap(button);
    }
    game.Seconds(1);
    auto& alpaca = game.Get<CastService>("castService").CutsceneObjects().At("AlpacaCircle");
    alpaca->StandAt({4.1f, 1.8f, 90});
    game.Seconds(0.5);
    game.Tap("AlpacaCircle");
    ASSERT_TRUE(Dressing().CustomizationStarted());
    auto& scenes = GetService<CutsceneService>();
    game.Seconds(5);
    game.Now = game.Now.Date() + TimeSpan::FromDays(1);
    EXPECT_FALSE(game.Until([&] { return scenes.CutscenePlaying(); }, 5));
    EXPECT_EQ(statistics.GetStatisticAmount("OpenTarrowin"), 6) << "it is due";

    game.Tap("closeButton");
    EXPECT_TRUE(game.Until([&] { return scenes.CutscenePlaying(); }, 5));
    EXPECT_FALSE(Dressing().CustomizationStarted());
    EXPECT_TRUE(game.Until([&] { return scenes.IsPlayedAlready("Suitcase"); }, 20));
    EXPECT_TRUE(game.Until([&] { return scenes.IsPlayedAlready("Admired_Starter"); }, 20));
    game.Seconds(1);
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
    EXPECT_TRUE(alpaca->Object().ActiveInHierarchy());
}

}  // namespace
