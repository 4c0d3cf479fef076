#include "engine/scene/World.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "quests/CalendarMissionService.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

using namespace game;

namespace {

struct ParkNoticesTest : StartedGame {
    ParkNoticesTest() : StartedGame("Missions") {}
};

TEST_F(ParkNoticesTest, TheNextParkLevelIsOfferedOnceWhenNothingElseIsOpen) {
    auto offers = [this] {
        int count = 0;
        for (std::size_t at = 0; (at = Logged.find("Offers level 3", at)) != std::string::npos; ++at) ++count;
        return count;
    };
    game.Seconds(1);
    auto& popup = GetService<PopupService>().OpenPopup<PopupStandard>();
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyLevelUpPossible.Raise();
    park.OnBeautifyLevelUpPossible.Raise();
    game.Seconds(1);
    EXPECT_EQ(offers(), 0);
    popup.Close();
    game.Seconds(1);
    EXPECT_EQ(offers(), 1);
    park.OnBeautifyLevelUpPossible.Raise();
    EXPECT_EQ(offers(), 2);
}

TEST_F(ParkNoticesTest, MarkersLeadToTheMissionOfThisPartOfTheWorld) {
    auto& missions = GetService<CalendarMissionService>();
    auto& biomes = GetService<BiomeService>();
    auto shown = [&] {
        game.Seconds(0.3);
        return std::pair(game.TryFind("ShowNextDisplay") != nullptr,
                         game.TryFind("CalendarMissionDisplay") != nullptr);
    };
    const std::pair both(true, true), none(false, false);
    EXPECT_EQ(shown(), none);
    missions.SetActiveCalendarMissionStep(MakeShared<CalendarMissionStepData>());
    for (int i = 0; i < 2; ++i) {
        biomes.OnBiomeLoaded.Raise({}, BiomeType::None);
        EXPECT_EQ(shown(), both);
    }
    biomes.OnBiomeStartedLoading.Raise({}, BiomeType::None);
    EXPECT_EQ(shown(), none);

    missions.SetActiveCalendarMissionStep(
        MakeShared<CalendarMissionStepData>(CalendarMissionStepData{.BiomeType = BiomeType::Snow}));
    biomes.OnBiomeLoaded.Raise({}, BiomeType::None);
    EXPECT_EQ(shown(), none);

    missions.SetActiveCalendarMissionStep(MakeShared<CalendarMissionStepData>());
    game.Find("missionMarkers").Destroy();
    game.Frames();
    biomes.OnBiomeLoaded.Raise({}, BiomeType::None);
    EXPECT_EQ(shown(), std::pair(false, true)) << "it has no place here, but it goes on";
}

}  // namespace
